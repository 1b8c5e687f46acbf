import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

const names = {
  [ChainId.ETH]: "ethereum",
  [ChainId.BSCMAINNET]: "bsc",
  [ChainId.MATIC]: "polygon",
  [ChainId.FANTOM]: "fantom",
  [ChainId.AVAXMAINNET]: "avalanche",
  [ChainId.BASE]: "base",
  [ChainId.CRONOS]: "cronos",
};

/** A service for gas prices; empty in a build without it. The app asks the chains themselves: `chains/evm/sending/gasPrice.ts`. */
export const gasPriceUri: Readonly<Partial<Record<number, string>>> = buildConfig.VIZEDOD_API
  ? Object.fromEntries(
      Object.entries(names).map(([id, name]) => [id, `${buildConfig.VIZEDOD_API}/${name}/v2/swap/gasPrice`]),
    )
  : {};

/*
 * Describes Base, which is listed on the main network but is not one of the main EVM chains.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * Pages may switch to it because `PAGE_CHAIN_IDS` adds its id by hand, and then only if `rpcUrl`
 * is set. A fee here has two parts, gas and the price that `dataFeeContract` names. Its explorer
 * keys come straight from the build settings, not through an `account`.
 */
export const base: Chain = {
  id: ChainId.BASE,
  mainet: {
    name: "Base Main Network",
    rpcUrl: buildConfig.BASE_CHAIN,
    symbol: "ETH",
    coin_type: "614",
    token_type: "614",
    explorerUrl: "https://basescan.org/",
    protocol: "ERC20",
  },
  coin: { name: "Ether", symbol: "ETH", address: "eth-abitrum", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0x4200000000000000000000000000000000000006",
    decimals: 18,
  },
  color: "#0052ff",
  indexerName: "base",
  swapName: "base",
  dataFeeContract: "0x420000000000000000000000000000000000000F",
  witnesses: buildConfig.BASE_PUBLIC_RPC,
  labels: {
    title: "Base Main Network",
    shortName: "Base",
    chainName: "Base Main Network",
  },
  tokens: [
    {
      symbol: "USDbC",
      name: "USDbC",
      decimal: 6,
      address: "0xd9aAEc86B65D86f6A7B5B1b0c42FFA531710b6CA",
      url: "https://base.org",
      logo: "https://ethereum-optimism.github.io/data/USDC/logo.png",
    },
  ],
  explorerApi: { url: buildConfig.BASESCAN_API, keys: buildConfig.BASESCAN_KEYS },
};

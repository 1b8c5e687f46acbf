/*
 * Describes Linea, which the main network lists when its node is set.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * It has no `wrappedCoin`, `swapName` or `labels`, all of which it would need to become a
 * `MainEvmChain`.
 */
export const linea: Chain = {
  id: ChainId.LINEA,
  mainet: {
    name: "Linea Main Network",
    rpcUrl: buildConfig.LINEA_CHAIN,
    symbol: "ETH",
    coin_type: "59144",
    token_type: "59144",
    explorerUrl: "https://lineascan.build/",
    protocol: "ERC20",
  },
  coin: { name: "Linea", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
  color: "rgb(97,223,255)",
  explorerApi: { url: buildConfig.LINEASCAN_API, keys: buildConfig.LINEASCAN_KEYS },
};

/*
 * Describes ZetaChain's test network as plain data.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * The test network stands under mainet, and there is no testnet entry, so code that picks the main
 * network's entry gets this one.
 */
export const zetaTestnet: Chain = {
  id: ChainId.ZETA_TESTNET,
  mainet: {
    name: "Zeta Chain Testnet",
    rpcUrl: buildConfig.ZETA_CHAIN_TESTNET,
    symbol: "aZETA",
    coin_type: "7001",
    token_type: "7001",
    explorerUrl: "https://zetachain-athens-3.blockscout.com/",
    protocol: "ZRC-20",
  },
  coin: { name: "aZETA", symbol: "aZETA", address: "aZETA", decimals: 18, logoURI: "crypto/zeta.png" },
  color: "#008b00",
  explorerApi: { url: buildConfig.ZETA_EXPLORER_API, keys: [""] },
};

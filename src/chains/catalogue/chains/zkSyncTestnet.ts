/*
 * Describes zkSync Era's test network as plain data, without tokens.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * The coin types, the coin and the multicall contract match the main network's record; the id and
 * the testnet entry set it apart.
 */
export const zkSyncTestnet: Chain = {
  id: ChainId.ZKSYNC_TESTNET,
  testnet: {
    name: "zkSync Era Testnet",
    rpcUrl: buildConfig.ZKSYNC_CHAIN_TESTNET,
    symbol: "ETH",
    coin_type: "804",
    token_type: "804",
    explorerUrl: "https://goerli.explorer.zksync.io/",
    protocol: "ERC20",
  },
  coin: { name: "zkSync", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
  multicall: "0xF9cda624FBC7e059355ce98a31693d299FACd963",
};

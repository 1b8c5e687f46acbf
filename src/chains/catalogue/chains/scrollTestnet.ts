/*
 * Describes Scroll's test network as plain data, with no tokens or wrapped coin.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

/**
 * coin_type and token_type equal those of the main network's record, so only the id separates the
 * two.
 */
export const scrollTestnet: Chain = {
  id: ChainId.SCROLL_TESTNET,
  testnet: {
    name: "Scroll Testnet",
    rpcUrl: buildConfig.SCROLL_CHAIN_TESTNET,
    symbol: "ETH",
    coin_type: "534352",
    token_type: "534352",
    explorerUrl: "https://sepolia.scrollscan.com/",
    protocol: "ERC20",
  },
  coin: { name: "Scroll", symbol: "ETH", address: "ETH", decimals: 18, logoURI: "crypto/eth.png" },
};

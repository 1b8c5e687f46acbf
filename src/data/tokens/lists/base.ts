/*
 * Supplies the fixed token list of chain 8453, plain data with a single row.
 */
import type { TokenList } from "../tokenList";

/**
 * The row counts in 6 decimals, so 1500000 base units are 1.5 USDbC.
 */
export const BASE_MAINNET: TokenList = {
  name: "KyberSwap Token List",
  keywords: ["kyberswap", "dmmexchange"],
  timestamp: "2020-12-12T00:00:00+00:00",
  version: { major: 0, minor: 0, patch: 0 },
  // biome-ignore format: one token a line
  tokens: [
    { chainId: 8453, symbol: "USDbC", name: "USDbC", address: "0xd9aAEc86B65D86f6A7B5B1b0c42FFA531710b6CA", decimals: 6, logoURI: "https://ethereum-optimism.github.io/data/USDC/logo.png" },
  ],
};

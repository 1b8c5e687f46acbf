import { expect, test } from "vitest";
import { filterChains, filterTokens } from "./searchTokens";

const token = "0xdAC17F958D2ee523a2206206994597C13D831ec7";

test("tokens and chains are found by the beginning or end of their words", () => {
  const tokens = [
    { symbol: "USDT", name: "Tether USD", address: token },
    { symbol: "BUSD", name: "Binance Dollar", address: "0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed" },
  ];
  const found = (query: string) => filterTokens(tokens, query).map(({ symbol }) => symbol);
  expect([found("us"), found("usd"), found("usd teth"), found(token.toLowerCase()), found(" ")]).toEqual([
    ["USDT"],
    ["USDT", "BUSD"],
    ["USDT"],
    ["USDT"],
    ["USDT", "BUSD"],
  ]);
  expect(filterChains([{ chainId: 56 }, { chainId: 1, name: "Ethereum" }], "56")).toEqual([{ chainId: 56 }]);
});

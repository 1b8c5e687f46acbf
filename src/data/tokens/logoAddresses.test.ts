/*
 * Checks which logo URL getTokenLogoURL gives for an address and a chain. The table compares the
 * tail of the URL, and the last test compares whole results.
 */
import { expect, test } from "vitest";
import { getTokenLogoURL } from "./logoAddresses";

/**
 * The mixed case at the end matters: expected paths repeat it, so a result with a lowercased
 * address would fail.
 */
const nobody = "0x00000000000000000000000000000000000000Ab";

// What the address and the chain of a token say about where its logo lies.
test.each([
  [
    "a coin on Ethereum",
    "0x0000000000000000000000000000000000000000",
    1,
    "ethereum/assets/0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2/logo.png",
  ],
  [
    "a coin on Cronos",
    "0x0000000000000000000000000000000000000000",
    25,
    "/tokens/0x5C7F8A570d578ED84E63fdFA7b1eE72dEae1AE23.svg",
  ],
  ["KNC on its own chain", "0x1C954E8fe737F99f68Fa1CCda3e51ebDB291948C", 137, "/KNC.svg"],
  [
    "the same address elsewhere",
    "0x1C954E8fe737F99f68Fa1CCda3e51ebDB291948C",
    56,
    "smartchain/assets/0x1C954E8fe737F99f68Fa1CCda3e51ebDB291948C/logo.png",
  ],
  ["a token known on every chain", "0XDD974D5C2E2928DEA5F71B9825B8B646686BD200", -2, "/KNCL.png"],
  [
    "a bridged token on Polygon",
    "0x8F3CF7AD23CD3CADBD9735AFF958023239C6A063",
    137,
    "ethereum/assets/0x6B175474E89094C44Da98b954EedeAC495271d0F/logo.png",
  ],
  ["a listed token on Polygon", "0x2a93172c8dccbfbc60a39d56183b7279a2f647b4", 137, "/assets/dg.jpg"],
  ["a stranger on Polygon", nobody, 137, `ethereum/assets/${nobody}/logo.png`],
  ["wrapped AVAX, whatever the list says", "0xB31f66AA3C1e785363F0875A1B74E27b85FD66c7", 43114, "/avax-network.png"],
  ["a listed token on Arbitrum", "0x7CB16CB78EA464AD35C8A50ABF95DFF3C9E09D5D", 42161, "/64x64/2837.png"],
  ["a stranger on Arbitrum", nobody, 42161, `arbitrum/assets/${nobody}/logo.png`],
  ["a chain without a rule", nobody, 8453, `ethereum/assets/${nobody}/logo.png`],
])("%s", (_, address, chainId, end) => {
  const url = getTokenLogoURL(address, chainId);
  // The tail alone would let a bare "/KNC.svg" pass, so the start is checked as well.
  expect(url).toMatch(/^https:/);
  // For "/KNC.svg" this takes the last 8 characters. An empty end cannot go in the table, because
  // slice(-0) returns the whole URL.
  expect(url.slice(-end.length)).toBe(end);
});

// One array holds the three chains, so a failure shows their results side by side.
test("some chains know no logo but their list's", () =>
  expect([
    getTokenLogoURL("0x6EF5D1aB0642ceF5227465e209f92675008558cA", 106),
    getTokenLogoURL(nobody, 42262),
    getTokenLogoURL(nobody, 1313161554),
  ]).toEqual(["", "", ""]));

import { expect, test } from "vitest";
import { formatContentWithWallet } from "./walletNames";

test("wallet tags become names, and only EVM addresses lose their capitals", () => {
  const wallets = [
    { name: "Main", address: "0xAB", addressSolana: "SoL1" },
    { name: "", address: "0xEF" },
  ];
  expect(formatContentWithWallet("a < 0xab > b <0xCD>, <SoL1> <SoL2> <0xEF>.", wallets)).toBe(
    "a Main b 0xcd, Main SoL2 0xef.",
  );
  expect(formatContentWithWallet("1 < 2\n>", wallets)).toBe("1 < 2\n>");
});

/*
 * Checks the order in which the reasons against a secured wallet are reported, and the rounding of
 * the time left.
 */
import { expect, test } from "vitest";
import { securityLevel } from "./safety";
import type { WalletInfo } from "./state";

/**
 * Evaluated when the table is built, so the margin of 60 seconds must outlast the run.
 */
const inMs = (ms: number) => Date.now() + ms;

// Each row gives a name, the wallet, the number of trusted dapps and the expected level. The
// second has two dapps yet expects 1, as the quiz counts first. With 900 ms left, 0.9 seconds
// truncate to 0, so the phrase counts as open.
test.each<[string, Partial<WalletInfo> | undefined, number, number | undefined]>([
  ["no wallet", undefined, 0, 1],
  ["a phrase that nobody has written down", { timeEnableShowKey: inMs(60_000) }, 2, 1],
  ["trusted dapps", { doneSafeWordPharse: true, timeEnableShowKey: inMs(60_000) }, 1, 2],
  ["a phrase that anyone may look at", { doneSafeWordPharse: true }, 0, 3],
  ["a phrase that comes back within a second", { doneSafeWordPharse: true, timeEnableShowKey: inMs(900) }, 0, 3],
  ["nothing", { doneSafeWordPharse: true, timeEnableShowKey: inMs(60_000) }, 0, undefined],
])("what keeps a wallet from being secured: %s", (_, wallet, trustedDapps, level) => {
  expect(securityLevel(wallet as WalletInfo | undefined, trustedDapps)).toBe(level);
});

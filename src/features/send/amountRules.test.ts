/*
 * Checks the rules for amounts in three tables: what a typed text turns into, which fault an
 * amount has with given funds, and the most that can be sent. The small builders fill in the
 * funds, so that a row shows little more than the numbers that decide it.
 */
import { expect, test } from "vitest";
import { checkInsuffientAmount, largestAmount, plainAmount, readTypedAmount } from "./amountRules";

// A row with the typed text alone expects undefined: the text is refused.
test.each<[typed: string, shown?: string, amount?: string]>([
  ["1,5", "1.5", "1.5"],
  [",5", "0.5", "0.5"],
  [".", "0.", "0"],
  ["1.", "1.", "1"],
  [" 007.50\n", "007.50", "7.5"],
  ["1.2."],
  ["1,234.5"],
  ["-1"],
  ["1e3"],
  ["0x10"],
  ["ten"],
])("typing %j leaves %j in the field, which is %s", (typed, shown, amount) => {
  expect(readTypedAmount(typed)).toBe(shown);
  if (shown !== undefined) expect(plainAmount(shown)).toBe(amount);
});

/**
 * The fee comes out of the same balance: 1 with a fee of 0.001 allows 0.999 and no more.
 */
const coin = (coinBalance: string, fee: string) => ({ isCoin: true, decimals: 18, coinBalance, fee });
const token = (balance: string, coinBalance: string, fee = "0.1") => ({
  isCoin: false,
  decimals: 6,
  balance,
  coinBalance,
  fee,
});

/** A coin of which an account must keep something, and a receiver must get something. */
const kept = (coinBalance: string, more = {}) => ({ ...coin(coinBalance, "0.0156"), keep: "1", ...more });

test.each([
  ["0.999", coin("1", "0.001"), undefined],
  ["0.9991", coin("1", "0.001"), "errorMessageAmount"],
  ["0", coin("0.001", "0.001"), undefined],
  ["0.1", coin("0.001", "0.001"), "errorMessageFee"],
  ["0.0000000000000000001", coin("1", "0.001"), "errorMessageDecimals"],
  ["5", token("5", "1"), undefined],
  ["1.5000000", token("5", "1"), undefined],
  ["1.5000001", token("5", "1"), "errorMessageDecimals"],
  ["5.000001", token("5", "1"), "errorMessageAmount"],
  ["0", token("5", "0.1"), "errorMessageFee"],
  // Somebody else pays the fee.
  ["5", token("5", "0", "0"), undefined],
  ["6", token("5", "0", "0"), "errorMessageAmount"],
  ["8.98", kept("10"), undefined],
  ["9.5", kept("10"), "underMinimum"],
  ["10", kept("10"), "underMinimum"],
  ["10.1", kept("10"), "errorMessageAmount"],
  ["0.5", kept("10", { least: "1" }), "errorMessageLeast"],
  ["5", { ...token("5", "1.05"), keep: "1" }, "underMinimum"],
  ["5", { ...token("5", "1.1"), keep: "1" }, undefined],
  // Tokens beside the coin need some of it.
  ["9", { ...coin("10", "0.2"), most: "8.5" }, "errorMessageAmount"],
  ["10", { ...coin("10", "0"), most: "10" }, undefined],
])("%s of %o: %s", (amount, funds, fault) => {
  expect(checkInsuffientAmount(amount, funds)).toBe(fault);
});

// Without `most`, twice the fee stays behind: 1 - 2 × 0.001 = 0.998, and 0.001 - 2 × 0.0006 is
// negative, so "0". A given `most` is cut, not rounded up.
test.each<[Parameters<typeof largestAmount>[0], string, number?]>([
  [{ ...coin("10", "0.0156"), most: "8.9844" }, "8.984", 3],
  [{ ...coin("10", "0.168317"), most: "9.831683" }, "9.831683"],
  [coin("1", "0.001"), "0.998"],
  [coin("1234.5", "0.00000021"), "1234.49999958"],
  [coin("0.001", "0.0006"), "0"],
  [token("1234.567", "0"), "1234.567"],
])("the most of %o is %s", (funds, most, decimals) => {
  expect(largestAmount(funds, decimals)).toBe(most);
});

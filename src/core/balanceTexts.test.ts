/*
 * Fixes how balances, worths and prices read at each place on screen, above all that a small
 * positive balance or price does not look like zero. The swap form is compared with the platform's
 * own compact number format.
 */
import { expect, test } from "vitest";
import { assetBalance, assetWorth, priceText, rowBalance, rowWorth, swapBalance, totalText } from "./balanceTexts";

test.each([
  ["1234567.899", "1", "1,234,567.9"],
  ["0.0049", "3", "0.0049"],
  ["0.0000", "12.5000", "<0.0001"], // the row's balance has four decimals, and something is worth something
  ["0.0000", "0.0000", "0"],
])("in a row %s worth %s reads %s", (balance, cash, text) => {
  expect(rowBalance(balance, cash)).toBe(text);
});

// The number of decimals depends on the size: a price above 0.01 has two, a smaller one five.
test.each([
  [totalText, "1234.565", "1,234.57"],
  [totalText, "0.0039", "0.0039"],
  [rowWorth, "0.0000", "0"],
  [assetBalance, "1.23456", "1.2346"],
  [assetBalance, "0.00001", "<0.0001"],
  [assetBalance, undefined, "0"],
  [assetWorth, "1234.5678", "1,234.57"],
  [assetWorth, "0.12345", "0.1235"],
  [priceText, "3200.456", "3,200.46"],
  [priceText, "0.000023", "0.00002"],
  [priceText, "0.0000000012", "<0.00001"],
])("%o of %s reads %s", (read, amount, text) => {
  expect(read(amount)).toBe(text);
});

test("balances beside a swap read as in the public rules for English", () => {
  const { format } = new Intl.NumberFormat("en", { notation: "compact" });
  // 999.4 and 999.5 lie on either side of a unit change: the second rounds to 1000 and must read
  // "1K".
  const balances = ["0", "0.000123", "0.0999", "9.96", "12.34", "99.6", "950", "999.4", "999.5", "1234.5", "12500"];
  for (const balance of [...balances, "123456", "999999", "1500000", "2400000000", "7100000000000"])
    expect(swapBalance(balance), balance).toBe(format(Number(balance)));
});

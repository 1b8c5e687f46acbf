/*
 * Checks the figures of a token in two tables: the balance text, which also depends on the cash
 * value, and the texts for price and daily change.
 */
import { expect, test } from "vitest";
import { heldText, priceTexts } from "./figures";

// 0.0049 comes to 0 at two decimals, so the text with four is expected.
test.each([
  ["1234567.899", "1", "1,234,567.9"],
  ["0.0049", "3", "0.0049"],
  ["0.0000", "12.5000", "<0.0001"], // the row's balance has four decimals, and something is worth something
  ["0.0000", "0.0000", "0"],
])("%s worth %s reads %s", (balance, cash, text) => {
  expect(heldText(balance, cash)).toBe(text);
});

// A ticker without a change has no change text.
test.each([
  [{ price: 3200.456, change_24h: 0.5 }, "$ 3,200.46", "+0.50%"],
  [{ price: "0.01", change_24h: 0 }, "$ 0.01", "0.00%"],
  [{ price: 0.000023, change_24h: -0.001 }, "$ 0.00002", "0.00%"],
  [{ price: "0.0000000012" }, "$ <0.00001", undefined],
])("%j reads %s and %s", (ticker, price, change) => {
  expect(priceTexts({ id: "c60", ...ticker }, "$")).toMatchObject({ price, change });
});

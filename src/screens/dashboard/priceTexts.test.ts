/*
 * Checks the price and daily change texts, including a tiny price, a fall that rounds to zero and
 * a ticker without a change.
 */
import { expect, test } from "vitest";
import { priceTexts } from "./priceTexts";

test.each([
  [{ price: 3200.456, change_24h: 0.5 }, "$ 3,200.46", "+0.50%"],
  [{ price: "0.01", change_24h: 0 }, "$ 0.01", "0.00%"],
  [{ price: 0.000023, change_24h: -0.001 }, "$ 0.00002", "0.00%"],
  [{ price: "0.0000000012" }, "$ <0.00001", undefined],
])("%j reads %s and %s", (ticker, price, change) => {
  expect(priceTexts({ id: "c60", ...ticker }, "$")).toMatchObject({ price, change });
});

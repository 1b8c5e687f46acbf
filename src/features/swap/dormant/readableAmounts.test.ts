/*
 * Checks both conversions at their edges: surplus digits are cut, not rounded.
 */
import { expect, test } from "vitest";
import { fromReadableAmount, toReadableAmount } from "./readableAmounts";

test("numbers become base units, and base units whole tokens", () => {
  const units = [fromReadableAmount(1.5, 6), fromReadableAmount(2, 18), fromReadableAmount(0.1234567, 6)];
  expect(units).toEqual([1_500_000n, 2n * 10n ** 18n, 123_456n]);
  // JavaScript writes these numbers as 1e-7 and 1e+21, the exponent form that is refused.
  for (const amount of [1e-7, 1e21]) expect(() => fromReadableAmount(amount, 18)).toThrow();
  expect([toReadableAmount(1_500_000n, 6), toReadableAmount(999_999n, 6)]).toEqual(["1", "0"]);
});

/*
 * Checks the conversions between amounts, base units and display texts, mostly by tables of input
 * and expected result. Display functions cut or group digits, while formatNumberToBigInt rounds
 * and throws on unreadable text. Where the others meet such text, they return it, or "0" for a
 * worth.
 */
import { expect, test } from "vitest";
import {
  convertHexToNumber,
  formatBigIntNumber,
  formatBigIntToFixed,
  formatBigNumber,
  formatCompactNumber,
  formatNumberic,
  formatNumbericWithDecimals,
  formatNumberToBigInt,
  toBigNumber,
  toFiat,
} from "./amounts";
import { TokenValue } from "./tokenValue";

// "-123" guards the grouping pattern: no comma may follow the minus sign. Text after a second
// point is dropped.
test.each([
  ["1234567.8900", "1,234,567.89"],
  ["1000.000", "1,000"],
  ["-1234", "-1,234"],
  ["-123", "-123"],
  [".5", ".5"],
  ["1.2.3", "1.2"],
  ["", "0"],
  [undefined, "0"],
])("%s is shown as %s", (amount, shown) => {
  expect(formatNumberic(amount)).toBe(shown);
});

test.each([
  ["1234.56789", undefined, "1,234.5678"],
  ["0.00009", undefined, "0"],
  ["-0.00009", undefined, "0"], // not "-0"
  ["2.99", 0, "2"],
  ["1e-7", 8, "0.0000001"],
  ["abc", 4, "abc"],
  [0, 4, "0"],
])("%s with %s decimals is shown as %s", (amount, decimals, shown) => {
  expect(formatNumbericWithDecimals(amount, decimals)).toBe(shown);
});

test.each([
  ["1500000000000000000", undefined, "1.5"],
  ["1", 6, "0.000001"],
  ["0", 0, "0"],
  ["123456789012345678901234567890", 18, "123456789012.34567890123456789"],
])("%s base units with %s decimals are %s, and back", (units, decimals, amount) => {
  expect(formatBigNumber(units, decimals)).toBe(amount);
  expect(toBigNumber(amount, decimals)).toBe(units);
  // TokenValue must agree with the text functions, whose default is 18 decimals.
  expect(TokenValue.from(BigInt(units), decimals ?? 18).toHuman()).toBe(amount);
});

test("an amount that cannot be read comes back, a price that cannot is worth nothing", () => {
  // With 6 decimals "0.0000001" is a tenth of a base unit, and that fraction stays in the answer.
  expect([formatBigNumber("abc"), toBigNumber("1,5"), toBigNumber("0.0000001", 6)]).toEqual(["abc", "1,5", "0.1"]);
  expect([toFiat("1.5", 2), toFiat("1.5", "?"), toFiat("", 2), toFiat("1", "0.0000004")]).toEqual(["3", "0", "0", "0"]);
});

// Halves round away from zero: "-2.5" gives -3n, and "0.9999999" carries over into a whole coin.
test.each([
  ["1.5", 18, 1500000000000000000n],
  ["0.1234567", 6, 123457n],
  ["0.9999999", 6, 1000000n],
  ["-2.5", 0, -3n],
  [7, 6, 7000000n],
  [1e-7, 18, 100000000000n], // its shortest text is "1e-7"
  [1e21, 0, 10n ** 21n],
])("%s with %i decimals is %s base units", (amount, decimals, units) => {
  expect(formatNumberToBigInt(amount, decimals)).toBe(units);
});

test("only plain decimal numbers become base units", () => {
  // "1e9999999" is refused by its exponent's length, before a huge number could be built.
  for (const text of ["", "0x10", "1_000", "1,5", "1.2.3", "abc", "1e9999999"]) {
    expect(() => formatNumberToBigInt(text, 6), text).toThrow();
  }
});

test("base units become numbers for drawing", () => {
  expect([formatBigIntNumber(1500000000000000000n, 18), formatBigIntNumber(undefined)]).toEqual([1.5, 0]);
  expect(formatBigIntToFixed(10n ** 18n, 2)).toBe("1.00");
  // 0x2540be400 is 10^10, so moving the point by ten places gives 1.
  expect(convertHexToNumber("0x2540be400", 10)).toBe(1);
});

test("counts shrink to one decimal and a letter", () => {
  // 1e15 is past the last unit and NaN fails every comparison, so neither finds a letter.
  const counts = [999, 1000, 1500, 999999, 2e6, -1500, 1e15, -1e15, Number.NaN].map(formatCompactNumber);
  expect(counts).toEqual([999, "1K", "1.5K", "1000K", "2M", "-1.5K", undefined, undefined, undefined]);
});

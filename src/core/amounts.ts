import { BigNumber } from "bignumber.js";

// Amounts are decimal texts: "1234.5", never an exponent and never a JavaScript number.

/**
 * The one way from a typed amount to what is paid: "1.5", 6 → 1500000n. Throws on what is no plain amount, and on digits
 * that the coin does not have: it never rounds.
 */
export function toUnits(amount: string, decimals = 18): bigint {
  const [, whole = "", fraction = ""] = /^(\d*)\.?(\d*)$/.exec(amount) ?? [];
  const digits = fraction.replace(/0+$/, "");
  if (!(whole + fraction) || digits.length > decimals) throw new Error("Not an amount of this coin");
  return BigInt(whole + digits.padEnd(decimals, "0"));
}

type Amount = string | number | bigint | null | undefined;

// Out of the box the library throws on a text that is no number; here that is an ordinary answer.
const Decimal = BigNumber.clone({ STRICT: false });

/** The amount as a decimal, or undefined when the text is no finite number. */
export function readDecimal(amount: Amount): BigNumber | undefined {
  if (amount === null || amount === undefined || amount === "") return;
  const decimal = new Decimal(amount);
  return decimal.isFinite() ? decimal : undefined;
}

// A tiny negative amount that was cut to nothing must not read "-0".
const plain = (amount: BigNumber) => (amount.isZero() ? "0" : amount.toFixed());

/** "1234567.8900" → "1,234,567.89" */
export function formatNumberic(value: string | number | null | undefined): string {
  if (!value) return "0";
  if (typeof value !== "string") return String(value);
  const [whole = "", fraction = ""] = value.split(".");
  const grouped = whole.replace(/\B(?=(\d{3})+(?!\d))/g, ",");
  const digits = fraction.replace(/0+$/, "");
  return digits ? `${grouped}.${digits}` : grouped;
}

/** For display only: surplus digits are cut, so the text may be less than the amount. Never compute with it. */
export function formatNumbericWithDecimals(
  value: string | number | null | undefined,
  decimals = 4,
  rounding: BigNumber.RoundingMode = BigNumber.ROUND_DOWN,
): string {
  if (!value) return "0";
  const decimal = readDecimal(value);
  return decimal ? formatNumberic(plain(decimal.decimalPlaces(decimals, rounding))) : String(value);
}

/** For balances and values on screen: rounded as one does by hand. */
export const formatRounded = (value: string | number | null | undefined, decimals: number): string =>
  formatNumbericWithDecimals(value, decimals, BigNumber.ROUND_HALF_UP);

/** Base units to an amount: "1500000", 6 → "1.5". What cannot be read comes back as it was. */
export function formatBigNumber(units: string | number | bigint, decimals: number | null = 18): string {
  const places = decimals ?? 18;
  const decimal = readDecimal(units);
  if (!decimal || !Number.isInteger(places)) return String(units);
  return plain(decimal.shiftedBy(-places).decimalPlaces(places));
}

/** What the amount is worth at the price; "0" when either cannot be read. */
export function toFiat(amount: Amount = "0", price: Amount = 0): string {
  const [count, each] = [readDecimal(amount), readDecimal(price)];
  return count && each ? plain(count.times(each).decimalPlaces(6)) : "0";
}

/** A comma typed as the decimal sign. */
export const formatAmountInputNumber = (typed: string) => typed.replaceAll(",", ".");

/** For figures that are drawn or compared roughly: beyond 2^53 a JavaScript number is not exact. */
export const convertHexToNumber = (value: string | number | bigint | { toString(): string }, decimals = 0): number =>
  readDecimal(String(value))?.shiftedBy(-decimals).toNumber() ?? Number.NaN;

/** Base units to a JavaScript number, for price ratios and display. */
export const formatBigIntNumber = (value: bigint | string | number | null | undefined, decimals = 0): number =>
  value ? convertHexToNumber(value, decimals) : 0;

/**
 * Not for paying, which `toUnits` is for, because it rounds: "0.1234567", 6 → 123457n. Throws on anything that is no plain
 * decimal number.
 */
export function formatNumberToBigInt(value: string | number, decimals = 0): bigint {
  const text = String(value);
  // Three digits hold every exponent that a number can have; more would only fill the memory.
  if (!/^-?(\d+\.?\d*|\.\d+)(e[+-]?\d{1,3})?$/i.test(text)) throw new Error("Not a decimal number");
  return BigInt(new BigNumber(text).shiftedBy(decimals).toFixed(0, BigNumber.ROUND_HALF_UP));
}

/** Math.max for what no JavaScript number can hold; 0 of none. */
export const largest = (...amounts: bigint[]): bigint => {
  let most = 0n;
  for (const amount of amounts) if (amount > most) most = amount;
  return most;
};

// Agreed names that nothing in the app calls

/**
 * Not for paying, which `toUnits` is for. An amount to base units: "1.5", 6 → "1500000". More digits than the token has leave a fraction, so cut the amount
 * before making a big integer of the answer.
 */
export function toBigNumber(amount: string | number, decimals: number | null = 18): string {
  const places = decimals ?? 18;
  const decimal = readDecimal(amount);
  if (!decimal || !Number.isInteger(places)) return String(amount);
  return plain(decimal.shiftedBy(places).decimalPlaces(places));
}

/** 1500 → "1.5K". The unit is chosen before rounding: 999999 reads "1000K". */
export function formatCompactNumber(n: number): string | number | undefined {
  if (n < 0) {
    const size = formatCompactNumber(-n);
    return size && `-${size}`;
  }
  if (n < 1000) return n;
  const power = [1, 2, 3, 4].find((thousands) => n < 1000 ** (thousands + 1));
  return power && `${(n / 1000 ** power).toFixed(1).replace(/\.0$/, "")}${"KMBT"[power - 1]}`;
}

export const formatBigIntToFixed = (value: bigint, fixed = 18, decimals = 18): string =>
  formatBigIntNumber(value, decimals).toFixed(fixed);

/** A whole number as a big integer; a fraction is refused. */
export const toBigInt = (value: string | number | bigint): bigint => BigInt(value);

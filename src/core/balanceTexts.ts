import { BigNumber } from "bignumber.js";
import { formatRounded, readDecimal } from "./amounts";

// What balances and their worth read like, place by place.

type Amount = string | number | undefined;

/** A small balance must not look like 0: with four decimals 0.00001 is "<0.0001". */
function rounded(amount: Amount, decimals: number): string {
  const text = formatRounded(amount, decimals);
  const isSome = text === "0" && readDecimal(amount)?.isGreaterThan(0);
  return isSome ? `<${(10 ** -decimals).toFixed(decimals)}` : text;
}

/** To the cent. In bitcoins a full wallet may be worth less than that: then it has four decimals. */
function worth(cash: Amount): string {
  const short = formatRounded(cash, 2);
  return short === "0" ? formatRounded(cash, 4) : short;
}

/** The whole wallet, in the user's currency. */
export const totalText = worth;

/** A row of the wallet. Its balance has four decimals already: where that leaves nothing, its worth tells whether it is. */
export function rowBalance(balance: string, cash: string): string {
  const short = formatRounded(balance, 2);
  if (short !== "0") return short;
  const long = formatRounded(balance, 4);
  return long === "0" && !readDecimal(cash)?.isZero() ? "<0.0001" : long;
}

export const rowWorth = worth;

export const transferWorth = worth;

/** The card over an asset's history, and the lists from which an asset is chosen. */
export const assetBalance = (balance: Amount) => rounded(balance, 4);

/** To the cent, and a little more exactly below one unit of the currency. */
export const assetWorth = (cash: Amount) => formatRounded(cash, readDecimal(cash)?.abs().gte(1) ? 2 : 4);

/** What one coin costs. */
export const priceText = (price: Amount) => rounded(price, readDecimal(price)?.isGreaterThan(0.01) ? 2 : 5);

const unitNames = ["", "K", "M", "B", "T"];
const twoDigits = (amount: BigNumber) =>
  amount.isLessThan(100) ? amount.precision(2, BigNumber.ROUND_HALF_UP) : amount.integerValue(BigNumber.ROUND_HALF_UP);

/** The swap form, to glance at: "1234.5" → "1.2K". */
export function swapBalance(balance: string): string {
  let scaled = readDecimal(balance) ?? new BigNumber(0);
  let unit = 0;
  for (; unit < unitNames.length - 1 && twoDigits(scaled).isGreaterThanOrEqualTo(1000); unit++)
    scaled = scaled.shiftedBy(-3);
  return twoDigits(scaled).toFixed() + unitNames[unit];
}

/** The lists in the state, which are ordered by these texts: always four decimals. */
export const listedBalance = (amount: BigNumber) => amount.toFixed(4, BigNumber.ROUND_HALF_UP);

import { BigNumber } from "bignumber.js";
import { formatAmountInputNumber, readDecimal } from "~/core/amounts";
import type { Outlook } from "./families/family";

const ZERO = new BigNumber(0);
const read = (amount?: string) => readDecimal(amount) ?? ZERO;

/** What a payment is taken from. All amounts are decimal texts. */
interface Purse extends Partial<Outlook> {
  /** The chain's own coin is sent, and the fee comes out of the same balance. */
  isCoin: boolean;
  decimals: number;
  /** Of what is sent. */
  balance?: string;
  /** Of the coin that pays the fee. */
  coinBalance?: string;
}

/** An amount as it is being typed: digits with at most one point or comma. Nothing for any other text. */
export function readTypedAmount(typed: string): string | undefined {
  const text = formatAmountInputNumber(typed.trim());
  if (!/^\d*\.?\d*$/.test(text)) return undefined;
  return text.startsWith(".") ? `0${text}` : text;
}

/** "01.50" → "1.5" */
export const plainAmount = (typed: string) => read(typed).toFixed();

/** The name of the text that says it. "underMinimum": the account would not keep what it must. */
export type AmountFault =
  "errorMessageDecimals" | "errorMessageLeast" | "errorMessageFee" | "errorMessageAmount" | "underMinimum";

/** What speaks against the amount. */
export function findAmountFault(
  amount: string,
  { isCoin, decimals, balance, ...purse }: Purse,
): AmountFault | undefined {
  const [wanted, coins, cost, keep] = [read(amount), read(purse.coinBalance), read(purse.fee), read(purse.keep)];
  if ((wanted.decimalPlaces() ?? 0) > decimals) return "errorMessageDecimals";
  if (wanted.isLessThan(read(purse.least))) return "errorMessageLeast";
  const held = isCoin ? coins : read(balance);
  // Nobody can pay more than they have, whatever has to stay.
  if (!keep.isZero() && wanted.isLessThanOrEqualTo(held)) {
    const rest = isCoin ? coins.minus(wanted) : coins;
    if (rest.minus(cost).isLessThan(keep)) return "underMinimum";
  }
  const most = purse.most === undefined ? coins.minus(cost) : BigNumber.min(coins.minus(cost), purse.most);
  const isEnough = isCoin
    ? wanted.isLessThanOrEqualTo(most)
    : wanted.isLessThanOrEqualTo(held) && coins.isGreaterThan(cost);
  if (isEnough) return undefined;
  return coins.isLessThanOrEqualTo(cost) ? "errorMessageFee" : "errorMessageAmount";
}

/** The most that can be sent. Where the chain does not tell it, twice the fee stays behind, because fees rise. */
export function largestAmount({ isCoin, balance = "0", coinBalance, fee, most }: Purse, mostDecimals = 18): string {
  if (!isCoin) return balance;
  if (most !== undefined) return read(most).decimalPlaces(mostDecimals, BigNumber.ROUND_DOWN).toFixed();
  const cost = read(fee);
  const rest = read(coinBalance).minus(cost).minus(cost);
  return rest.isPositive() ? rest.decimalPlaces(18, BigNumber.ROUND_HALF_UP).toFixed() : "0";
}

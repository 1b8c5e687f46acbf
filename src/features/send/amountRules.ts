import { BigNumber } from "bignumber.js";
import { formatAmountInputNumber, readDecimal } from "~/core/amounts";
import type { PaymentLimits } from "./families/family";

const ZERO = new BigNumber(0);
const read = (amount?: string) => readDecimal(amount) ?? ZERO;

/** What a payment is taken from. All amounts are decimal texts. */
interface Funds extends Partial<PaymentLimits> {
  /** The chain's own coin is sent, and the fee comes out of the same balance. */
  isCoin: boolean;
  decimals: number;
  /** Of what is sent. */
  balance?: string;
  /** Of the coin that pays the fee. */
  coinBalance?: string;
}

/** An amount as it is being typed: digits with at most one point or comma. Undefined for any other text. */
export function readTypedAmount(typed: string): string | undefined {
  const text = formatAmountInputNumber(typed.trim());
  if (!/^\d*\.?\d*$/.test(text)) return undefined;
  return text.startsWith(".") ? `0${text}` : text;
}

/** "01.50" → "1.5" */
export const plainAmount = (typed: string) => read(typed).toFixed();

/** What is wrong with an amount, as the key of its text. "underMinimum": the account would fall below its minimum balance. */
export type AmountFault =
  "errorMessageDecimals" | "errorMessageLeast" | "errorMessageFee" | "errorMessageAmount" | "underMinimum";

/** What is wrong with the amount; undefined when it can be paid. */
export function checkInsuffientAmount(
  amount: string,
  { isCoin, decimals, balance, ...funds }: Funds,
): AmountFault | undefined {
  const [wanted, coins, cost, keep] = [read(amount), read(funds.coinBalance), read(funds.fee), read(funds.keep)];
  if ((wanted.decimalPlaces() ?? 0) > decimals) return "errorMessageDecimals";
  if (wanted.isLessThan(read(funds.least))) return "errorMessageLeast";
  const held = isCoin ? coins : read(balance);
  // Not for an amount above the balance: that is the fault to report then.
  if (!keep.isZero() && wanted.isLessThanOrEqualTo(held)) {
    const rest = isCoin ? coins.minus(wanted) : coins;
    if (rest.minus(cost).isLessThan(keep)) return "underMinimum";
  }
  const most = funds.most === undefined ? coins.minus(cost) : BigNumber.min(coins.minus(cost), funds.most);
  // Coins that only just cover a fee count as too few: it may be higher by the time it is paid. Where others pay it, or
  // energy that was staked for, no coins are needed.
  const isFeeCovered = cost.isZero() || coins.isGreaterThan(cost);
  const isEnough = isCoin ? wanted.isLessThanOrEqualTo(most) : wanted.isLessThanOrEqualTo(held) && isFeeCovered;
  if (isEnough) return undefined;
  return isFeeCovered ? "errorMessageAmount" : "errorMessageFee";
}

/** The most that can be sent. When the chain does not return it, twice the fee stays, since fees rise. */
export function largestAmount({ isCoin, balance = "0", coinBalance, fee, most }: Funds, mostDecimals = 18): string {
  if (!isCoin) return balance;
  if (most !== undefined) return read(most).decimalPlaces(mostDecimals, BigNumber.ROUND_DOWN).toFixed();
  const cost = read(fee);
  const rest = read(coinBalance).minus(cost).minus(cost);
  return rest.isPositive() ? rest.decimalPlaces(18, BigNumber.ROUND_HALF_UP).toFixed() : "0";
}

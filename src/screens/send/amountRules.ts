import { BigNumber } from "bignumber.js";
import { formatAmountInputNumber, readDecimal } from "~/core/amounts";

const ZERO = new BigNumber(0);
const read = (amount?: string) => readDecimal(amount) ?? ZERO;

/** What a payment is taken from. All amounts are decimal texts. */
interface Purse {
  /** The chain's own coin is sent, and the fee comes out of the same balance. */
  isCoin: boolean;
  decimals: number;
  /** Of what is sent. */
  balance?: string;
  /** Of the coin that pays the fee. */
  coinBalance?: string;
  fee?: string;
}

/** An amount as it is being typed: digits with at most one point or comma. Nothing for any other text. */
export function readTypedAmount(typed: string): string | undefined {
  const text = formatAmountInputNumber(typed.trim());
  if (!/^\d*\.?\d*$/.test(text)) return undefined;
  return text.startsWith(".") ? `0${text}` : text;
}

/** "01.50" → "1.5" */
export const plainAmount = (typed: string) => read(typed).toFixed();

/** What speaks against the amount, as the name of its text. */
export function findAmountFault(amount: string, { isCoin, decimals, balance, coinBalance, fee }: Purse) {
  const [wanted, coins, cost] = [read(amount), read(coinBalance), read(fee)];
  if ((wanted.decimalPlaces() ?? 0) > decimals) return "errorMessageDecimals";
  const isEnough = isCoin
    ? wanted.isLessThanOrEqualTo(coins.minus(cost))
    : wanted.isLessThanOrEqualTo(read(balance)) && coins.isGreaterThan(cost);
  if (isEnough) return undefined;
  return coins.isLessThanOrEqualTo(cost) ? "errorMessageFee" : "errorMessageAmount";
}

/** The most that can be sent. Of a coin twice the fee stays behind, because fees rise. */
export function largestAmount({ isCoin, balance = "0", coinBalance, fee }: Purse): string {
  if (!isCoin) return balance;
  const cost = read(fee);
  const rest = read(coinBalance).minus(cost).minus(cost);
  return rest.isPositive() ? rest.decimalPlaces(18, BigNumber.ROUND_HALF_UP).toFixed() : "0";
}

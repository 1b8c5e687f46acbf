import { formatBigNumber, toUnits } from "~/core/amounts";
import { FeeHasRisen, isFeeAgreed } from "~/wallet/agreement";
import { type Agreed, Refusal } from "~/wallet/payments";
import { type Permission, readTokenCall } from "./tokenCalls";

/**
 * What a person has agreed to. Every signature demands it, and beyond it nothing is signed, whoever has written the
 * transaction: a market, a page, a node or the bot.
 */
export interface Agreement {
  /** The account on the sheet: no other one signs. */
  from: string;
  /** In wei: what leaves with the call, beside the fee. */
  coins: bigint;
  /** In wei: the whole fee. Undefined when the sheet could not name one. */
  fee: bigint | undefined;
  /** Who may draw which tokens from then on, and how many. */
  allowances: readonly Permission[];
}

/** For a payment, or a call that was shown as it is. */
export const agreementFor = (
  { from, shownFee }: Agreed,
  coins = 0n,
  allowances: readonly Permission[] = [],
): Agreement => ({ from, coins, fee: shownFee === undefined ? undefined : toUnits(shownFee), allowances });

const same = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

function isAllowed({ token, spender, amount }: Permission, allowances: readonly Permission[]) {
  if (amount === "0") return true;
  const agreed = allowances.find((one) => same(one.token, token) && same(one.spender, spender))?.amount;
  return agreed === "all" || (agreed !== undefined && amount !== "all" && BigInt(amount) <= BigInt(agreed));
}

interface Call {
  to?: string;
  value: bigint;
  data?: string;
}

/** Throws when a call would do more than the person was shown. */
export function checkCall({ to, value, data }: Call, { coins, allowances }: Agreement) {
  if (value > coins) throw new Refusal("More coins would leave than were shown");
  const { permission } = to && data ? readTokenCall(to, data) : {};
  if (permission && !isAllowed(permission, allowances)) throw new Refusal("More could be drawn than was shown");
}

/** `fee`: the whole one, in wei. */
export function checkFee(fee: bigint, agreement: Agreement) {
  if (!isFeeAgreed(fee, agreement.fee)) throw new FeeHasRisen(formatBigNumber(fee));
}

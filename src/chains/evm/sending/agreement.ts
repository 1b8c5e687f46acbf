import { formatBigNumber, toUnits } from "~/core/amounts";
import { FeeHasRisen, isFeeAgreed } from "~/payments/feeLimit";
import { Refusal } from "~/payments/refusal";
import type { ShownTerms } from "~/payments/types";
import { type Permission, readTokenCall } from "../tokenCallData";

/**
 * The limits that the user has agreed to. Every signature requires them, whether the transaction comes from a market, a
 * web page, a node or the bot.
 */
export interface Agreement {
  /** The account that was shown: no other one signs. */
  from: string;
  /** In wei: what the transaction transfers, without the fee. */
  coins: bigint;
  /** In wei: the whole fee, as it was shown. 0 when none was known. */
  shownFee: bigint;
  /** The approvals that the transaction may give. */
  allowances: readonly Permission[];
}

/** For a payment, or a call that was shown in full. */
export const agreementFor = (
  { from, shownFee }: ShownTerms,
  coins = 0n,
  allowances: readonly Permission[] = [],
): Agreement => ({
  from,
  coins,
  shownFee: toUnits(shownFee ?? "0"),
  allowances,
});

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

/** Throws when a call would take more coins, or approve more tokens, than the user was shown. */
export function checkCall({ to, value, data }: Call, { coins, allowances }: Agreement) {
  if (value > coins) throw new Refusal("More coins would leave than were shown");
  const { permission } = to && data ? readTokenCall(to, data) : {};
  if (permission && !isAllowed(permission, allowances)) throw new Refusal("More could be drawn than was shown");
}

/** `fee`: the whole fee, in wei. */
export function checkFee(fee: bigint, { shownFee }: Agreement) {
  if (!isFeeAgreed(fee, shownFee)) throw new FeeHasRisen(formatBigNumber(fee));
}

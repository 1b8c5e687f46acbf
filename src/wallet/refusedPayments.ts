import { withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { journal } from "./journal";
import {
  type Broadcaster,
  isWithin,
  type PaymentOptions,
  paymentOf,
  REFUSED,
  Refusal,
  type RefusedNote,
  submitPayment,
} from "./payments";

// A node may take a payment and call it refused all the same, or show one again that everybody had forgotten. Meanwhile the
// person pays again, and it would arrive twice.

const TIMEOUT_MS = 5000;
/** Every chain takes a signed payment for longer than this. */
const LEAST_LIFE_MS = 45_000;
/** Longer than any payment lives. By then the account's history has told what has become of it. */
const KEPT_MS = 24 * 60 * 60_000;

/** By this device's clock, which may have been set back. */
const ageOf = ({ transaction }: RefusedNote) => Math.abs(Date.now() - transaction.createdTime);

/** What a wallet has signed on a chain and a node has refused, as long as it matters. */
export async function refusedPayments(wallet: string, chainId: number): Promise<RefusedNote[]> {
  const notes = await journal.all<RefusedNote>(REFUSED);
  const isOld = (note: RefusedNote) => ageOf(note) > KEPT_MS;
  const old = notes.filter(isOld);
  if (old.length) await journal.remove(...old);
  return notes.filter((note) => !isOld(note) && note.scope.wallet === wallet && note.scope.chainId === chainId);
}

type Order = Pick<TrackedTransaction, "chainId" | "to" | "value">;
type Signed = Parameters<typeof paymentOf>[1];

/**
 * Asks the chain about refused payments to the same receiver; its silence stops nobody. Gives the one that is the same order
 * and may still arrive. Throws when one has arrived after all: from then on it is listed, and the person looks before they pay
 * again.
 */
export async function checkRefused(
  broadcaster: Broadcaster,
  wallet: string,
  { chainId, to, value }: Order,
  tokenAddress?: string,
) {
  let same: RefusedNote | undefined;
  for (const note of await refusedPayments(wallet, chainId)) {
    const { transaction, scope } = note;
    // Some chains write an address in any letter case.
    if (transaction.to.toLowerCase() !== to.toLowerCase() || !isWithin(broadcaster, transaction)) continue;
    const state = await withTimeout(
      TIMEOUT_MS,
      attempt(() => broadcaster.outcomeOfRefused?.(transaction)),
      undefined,
    );
    if (state === "over") await journal.remove(note);
    const isOpen = state === "open" || (state === undefined && ageOf(note) < LEAST_LIFE_MS);
    if (isOpen && transaction.value === value && scope.tokenAddress === tokenAddress) same = note;
    if (state !== "arrived") continue;
    await journal.remove(note);
    await submitPayment({ ...broadcaster, broadcast: async () => {} }, note);
    throw new Refusal("An earlier payment has arrived", { message: "sendTokenScreen.earlierHasArrived", context: {} });
  }
  return same;
}

/**
 * Pays somebody as `submitPayment` does, for chains on which a refused payment and the next one could both arrive. `sign` is asked for
 * a new one only where the refused one cannot be used: the same bytes arrive once, whoever has them already.
 */
export async function payOnce(
  broadcaster: Broadcaster,
  wallet: string,
  order: Order,
  options: PaymentOptions,
  sign: () => Promise<Signed>,
): Promise<string> {
  const refused = await checkRefused(broadcaster, wallet, order, options.tokenAddress);
  if (refused) {
    await journal.remove(refused);
    const { createdTime } = refused.transaction;
    const payment = paymentOf(wallet, refused.transaction, options);
    try {
      // Its life has begun when it was signed.
      return await submitPayment(broadcaster, { ...payment, transaction: { ...payment.transaction, createdTime } });
    } catch (error) {
      if (!broadcaster.isReplacing) throw error;
    }
  }
  return submitPayment(broadcaster, paymentOf(wallet, await sign(), options));
}

import { withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { journal } from "~/store/journal";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { decideEnd } from "./decideEnd";
import { Refusal } from "./refusal";
import { isOnThisNetwork, LOST, type LostNote, paymentOf, submitPayment, writeDownArrived } from "./submitAndFollow";
import type { Outcome, PaymentBroadcaster, PaymentOptions } from "./types";

// A node may call a payment refused and broadcast it all the same, or bring back one that all others have dropped. If
// the user pays again meanwhile, both would arrive.

const TIMEOUT_MS = 5000;
/** For so long a payment's bytes are valid on every chain. Until then a lost one may be sent again though no node answers. */
const SURELY_VALID_MS = 45_000;
/** Longer than any node keeps a payment that no block has taken. */
const KEPT_MS = 30 * 24 * 60 * 60_000;

/** Without a sign: the device's clock may have been set back. */
const ageOf = ({ transaction }: LostNote) => Math.abs(Date.now() - transaction.createdTime);

/** What two equal payments have in common, besides their token. */
type Terms = Pick<TrackedTransaction, "chainId" | "to" | "value">;

/**
 * Like `submitPayment`, for all chains but the EVM ones, where nonces order an account's payments: see `sendPayment`.
 * An equal payment is sent with the bytes of the lost one, which can arrive only once; `sign` is called when there is none.
 *
 * `isAgreed`: whether a lost one costs no more than the user has agreed to by now.
 */
export async function payOnce(
  broadcaster: PaymentBroadcaster,
  wallet: string,
  terms: Terms,
  options: PaymentOptions,
  sign: () => Promise<Parameters<typeof paymentOf>[1]>,
  isAgreed: (lost: TrackedTransaction) => boolean = () => true,
): Promise<string> {
  const earlier = await checkLost(broadcaster, wallet, terms, options.tokenAddress);
  const equal = earlier.filter(({ isEqual }) => isEqual);
  if (equal.some(({ state }) => state === "unclear")) throw doublePaymentRefusal();
  const lost = equal.filter(({ transaction }) => isAgreed(transaction)).at(-1);
  if (lost) {
    const { createdTime } = lost.transaction;
    const payment = paymentOf(wallet, lost.transaction, options);
    try {
      // Its validity counts from the first signature.
      return await submitPayment(broadcaster, { ...payment, transaction: { ...payment.transaction, createdTime } });
    } catch (error) {
      // A new one beside it is safe only where it spends the same inputs, as on Cardano.
      if (!broadcaster.isReplacing) throw error;
    }
  }
  return submitPayment(broadcaster, paymentOf(wallet, await sign(), options));
}

/** A lost payment to the same receiver that may still arrive. */
interface EarlierNote extends LostNote {
  /** The same amount of the same token. */
  isEqual: boolean;
  state: "pending" | "unclear";
}

/**
 * Checks the lost payments to the same receiver before the next one. Returns those that may still arrive, the last one lost at
 * the end. Throws when one has arrived after all, and writes it down, so that the user sees it before they pay
 * again.
 */
export async function checkLost(
  broadcaster: PaymentBroadcaster,
  wallet: string,
  { chainId, to, value }: Terms,
  tokenAddress?: string,
): Promise<EarlierNote[]> {
  const earlier: EarlierNote[] = [];
  for (const note of await lostPayments(wallet, chainId)) {
    const { transaction, scope } = note;
    // On some chains letter case does not matter in an address.
    if (transaction.to.toLowerCase() !== to.toLowerCase() || !isOnThisNetwork(broadcaster, transaction)) continue;
    const state = await review(broadcaster, note);
    if (state === "successful") {
      throw new Refusal("An earlier payment has arrived", {
        message: "sendTokenScreen.earlierHasArrived",
        context: {},
      });
    }
    const isEqual = transaction.value === value && scope.tokenAddress === tokenAddress;
    if (state !== "failed") earlier.push({ ...note, isEqual, state });
  }
  return earlier;
}

export const doublePaymentRefusal = () =>
  new Refusal("An earlier payment may still arrive", { message: "sendTokenScreen.earlierMayArrive", context: {} });

/** Finds out what has become of a lost payment. Writes it down if it has arrived, and forgets it once it never can. */
export async function review(broadcaster: PaymentBroadcaster, note: LostNote): Promise<LostState> {
  const state = await findState(broadcaster, note);
  if (state === "successful") await writeDownArrived(broadcaster, note);
  if (state === "failed") await journal.remove(note);
  return state;
}

const ask = <Answer>(question: () => Promise<Answer>) => withTimeout(TIMEOUT_MS, attempt(question), undefined);

/** "pending": a block may still take it. "unclear": neither nodes nor history tell. */
type LostState = Outcome["status"] | "pending" | "unclear";

async function findState(broadcaster: PaymentBroadcaster, note: LostNote): Promise<LostState> {
  const { transaction } = note;
  const found = await ask(() => broadcaster.findingOfLost(transaction));
  if (found === "pending" || (!found && ageOf(note) < SURELY_VALID_MS)) return "pending";
  return (await ask(() => decideEnd(broadcaster, transaction, found ?? "unclear")))?.status ?? "unclear";
}

/** A wallet's lost payments on a chain that may still matter. Forgets the older ones. */
export async function lostPayments(wallet: string, chainId: number): Promise<LostNote[]> {
  const notes = await journal.all<LostNote>(LOST);
  const isOld = (note: LostNote) => ageOf(note) > KEPT_MS;
  const old = notes.filter(isOld);
  if (old.length) await journal.remove(...old);
  return notes.filter((note) => !isOld(note) && note.scope.wallet === wallet && note.scope.chainId === chainId);
}

import { checkLost, doublePaymentRefusal, lostPayments, review } from "~/payments/lostPayments";
import type { Payment, PaymentBroadcaster, SentTransaction } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { EvmProvider } from "../nodes/provider";
import { signFiller } from "./fillGap";
import { isInPool } from "./lostOutcome";
import { findSent, nonceOf, type SentNote } from "./nonces";
import type { EvmSigner } from "./signer";

// Some node may have kept a lost payment, and the user pays the same receiver again. The nonces tell whether both can arrive: of two
// with the same nonce the chain takes only one.

/**
 * What keeps a new payment, signed with `newNonce` but not sent yet, from being the only one that arrives. Undefined when no
 * lost payment to the same receiver can arrive beside it.
 * - "a block": the next one decides about the lost payment. Then the new one is signed anew.
 * - A note: that of the lost payment, which would follow the new one. `payFiller` prevents that.
 *
 * Throws when a lost one has arrived, or may follow much later.
 */
export async function findObstacle(
  broadcaster: PaymentBroadcaster,
  provider: EvmProvider,
  { scope, transaction }: Payment,
  newNonce: number,
): Promise<"a block" | SentNote | undefined> {
  for (const lost of await checkLost(broadcaster, scope.wallet, transaction, scope.tokenAddress)) {
    const lostNonce = await nonceOf(lost.transaction);
    if (lostNonce === undefined || lostNonce === newNonce) continue;

    // The new payment would have got `lostNonce` if that were free. So it is taken: by another transaction, or by the lost one, which
    // some node has and does not show.
    if (lostNonce < newNonce) return "a block";

    if (lostNonce === newNonce + 1) return (await findSent(lost.id)) ?? "a block";

    // So many fillers would cost too much. The new payment is sent only if no node shows the lost one.
    if (await isInPool(provider, lost.transaction)) throw doublePaymentRefusal();
  }
  return undefined;
}

/** Pays for a filler with the next nonce. The new payment, signed anew, then takes that of the lost one. */
export const payFiller = (signer: EvmSigner, lost: SentNote) =>
  // The note tells what the filler may cost.
  attempt(async () => signer.submit(await signFiller(signer, [lost])));

/** After the end of a transaction: looks whether a lost payment with the same nonce has arrived instead. */
export async function reviewSameNonce(broadcaster: PaymentBroadcaster, ended: SentTransaction) {
  const nonce = await nonceOf(ended);
  for (const note of await lostPayments(ended.from, ended.chainId))
    if (note.id !== ended.id && (await nonceOf(note.transaction)) === nonce) await review(broadcaster, note);
}

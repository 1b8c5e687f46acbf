import { attempt } from "~/platform/attempt";
import { checkLost, doublePaymentRefusal, lostPayments, review } from "~/wallet/lostPayments";
import type { Payment, PaymentBroadcaster, SentTransaction } from "~/wallet/paymentTypes";
import { signFiller } from "./fillGap";
import { isInPool } from "./lostOutcome";
import { findSent, nonceOf } from "./nonces";
import type { EvmService } from "./service";
import type { EvmSigner } from "./signer";

// Some node may have kept a lost payment, and the user pays the same receiver again. The nonces tell whether both can arrive: of two
// with the same nonce the chain takes only one.

/**
 * Whether no lost payment to the same receiver can arrive beside the new one, which is signed with `newNonce` but not sent yet.
 * False: sign it anew in a moment, and ask again. May send a filler to make that possible. Throws when a lost one has arrived, or may follow much later.
 */
export async function excludesDoublePayment(
  broadcaster: PaymentBroadcaster,
  service: EvmService,
  signer: EvmSigner,
  { scope, transaction }: Payment,
  newNonce: number,
): Promise<boolean> {
  for (const lost of await checkLost(broadcaster, scope.wallet, transaction, scope.tokenAddress)) {
    const lostNonce = await nonceOf(lost.transaction);
    if (lostNonce === undefined || lostNonce === newNonce) continue;

    // The new payment would have got `lostNonce` if that were free. So it is taken: by another transaction, or by the lost one, which
    // some node has and does not show. The next block tells.
    if (lostNonce < newNonce) return false;

    // The lost payment would follow the new one. So a filler takes `newNonce`, and the new payment, signed anew, takes `lostNonce`.
    if (lostNonce === newNonce + 1) {
      const note = await findSent(lost.id);
      // The note tells what the filler may cost.
      if (note) await attempt(async () => signer.submit(await signFiller(signer, [note])));
      return false;
    }

    // So many fillers would cost too much. The new payment is sent only if no node shows the lost one.
    if (await isInPool(service, lost.transaction)) throw doublePaymentRefusal();
  }
  return true;
}

/** After the end of a transaction: looks whether a lost payment with the same nonce has arrived instead. */
export async function reviewSameNonce(broadcaster: PaymentBroadcaster, ended: SentTransaction) {
  const nonce = await nonceOf(ended);
  for (const note of await lostPayments(ended.from, ended.chainId))
    if (note.id !== ended.id && (await nonceOf(note.transaction)) === nonce) await review(broadcaster, note);
}

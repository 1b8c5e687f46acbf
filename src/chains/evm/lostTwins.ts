import { attempt } from "~/platform/attempt";
import { checkLost, lostPayments, mayArrive, review } from "~/wallet/lostPayments";
import type { Broadcaster, Payment, SentTransaction } from "~/wallet/paymentTypes";
import { useUpNextNonce } from "./fillGap";
import { isInPool } from "./lostOutcome";
import { findSent, nonceOf } from "./nonces";
import type { EvmService } from "./service";
import type { EvmSigner } from "./signer";

// Lost payments that some node may have kept. Of two with the same nonce the chain takes only one, so nonces tell whether one of
// them can arrive beside another payment.

/**
 * Whether no lost payment to the same receiver can arrive beside a new one with this nonce. False: ask again in a moment, with a
 * new signature. Throws when a lost one has arrived, or may follow much later.
 */
export async function excludesTwins(
  broadcaster: Broadcaster,
  service: EvmService,
  signer: EvmSigner,
  { scope, transaction }: Payment,
  nonce: number,
): Promise<boolean> {
  for (const lost of await checkLost(broadcaster, scope.wallet, transaction, scope.tokenAddress)) {
    const lostNonce = (await nonceOf(lost.transaction)) ?? nonce;
    // The new payment would have got this nonce if it were free. So something waits there: another payment, or the lost one
    // itself, which the nodes hide. The next block tells.
    if (lostNonce < nonce) return false;
    if (lostNonce === nonce) continue;
    if (lostNonce === nonce + 1) {
      // The lost payment would follow the new one. So a payment of 0 to oneself takes this nonce, and the new payment takes that
      // of the lost one.
      const note = await findSent(lost.id);
      if (note) await attempt(() => useUpNextNonce(signer, [note]));
      return false;
    }
    // To use up many nonces would cost too much.
    if (await isInPool(service, lost.transaction)) throw mayArrive();
  }
  return true;
}

/** After the end of a transaction: what has become of lost payments with the same nonce. One of them may have arrived instead. */
export async function reviewTwins(broadcaster: Broadcaster, ended: SentTransaction) {
  const nonce = await nonceOf(ended);
  for (const note of await lostPayments(ended.from, ended.chainId))
    if (note.id !== ended.id && (await nonceOf(note.transaction)) === nonce) await review(broadcaster, note);
}

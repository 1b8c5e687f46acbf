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
 * Whether no lost payment to the same receiver can arrive beside the new one, which is signed with `newNonce`. False: sign it anew
 * in a moment, and ask again. Throws when a lost one has arrived, or may follow much later.
 */
export async function excludesTwins(
  broadcaster: Broadcaster,
  service: EvmService,
  signer: EvmSigner,
  { scope, transaction }: Payment,
  newNonce: number,
): Promise<boolean> {
  for (const lost of await checkLost(broadcaster, scope.wallet, transaction, scope.tokenAddress)) {
    const lostNonce = (await nonceOf(lost.transaction)) ?? newNonce;
    // The chain takes only one of the two.
    if (lostNonce === newNonce) continue;
    // The new payment would have got `lostNonce` if that were free. So something waits there: another payment, or the lost one
    // itself, which the nodes hide. The next block tells.
    if (lostNonce < newNonce) return false;
    if (lostNonce === newNonce + 1) {
      // The lost payment would follow the new one. So a payment of 0 to oneself takes `newNonce`, and the new payment, signed
      // anew, takes `lostNonce`.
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

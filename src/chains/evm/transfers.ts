import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { checkLost, mayArrive } from "~/wallet/lostPayments";
import { paymentOf, submitPayment } from "~/wallet/payments";
import type { PaymentOptions } from "~/wallet/paymentTypes";
import { agreementFor } from "./agreement";
import { broadcasterOf } from "./broadcaster";
import { useUpNonce } from "./fillGap";
import { isInPool } from "./lostOutcome";
import { findSent, nonceOf, sentNoteOf } from "./nonces";
import type { EvmService } from "./service";
import type { EvmSigner } from "./signer";
import type { EvmRequest, SignedTransaction, TransferOptions } from "./types";

/** Longer than it takes to mine several blocks. */
const MAX_WAIT_MS = 30_000;

/** Signs, records and broadcasts a payment that the user has confirmed. Throws when it was not sent. */
export function sendPayment(
  service: EvmService,
  signer: EvmSigner,
  request: EvmRequest,
  { receiver, amount, ...options }: TransferOptions & { receiver: string; amount: string },
): Promise<string> {
  const { from, shownFee } = options;
  const gasPrice = options.gasPrice ? BigInt(options.gasPrice) : undefined;
  const agreement = agreementFor({ from, shownFee }, request.value);
  const broadcaster = broadcasterOf(service);
  return signer.inTurn(async () => {
    for (const end = Date.now() + MAX_WAIT_MS; Date.now() < end; await sleeper(1000)) {
      const signed = await signer.signTransaction({ ...request, gasPrice }, agreement);
      const payment = evmPaymentOf(amount, receiver, signed, options);
      const equal = await checkLost(broadcaster, from, payment.transaction, options.tokenAddress);
      const lost = await Promise.all(
        equal.map(async ({ transaction }) => ({ transaction, nonce: (await nonceOf(transaction)) ?? 0 })),
      );
      // Before one with a much higher nonce others would have to come. It matters only where a node keeps it for that.
      const isFar = ({ nonce }: { nonce: number }) => nonce > signed.nonce + 1;
      for (const { transaction } of lost.filter(isFar)) if (await isInPool(service, transaction)) throw mayArrive();
      const near = lost.filter((one) => !isFar(one));
      // Of two payments with the same nonce the chain takes only one.
      if (near.every(({ nonce }) => nonce === signed.nonce))
        return submitPayment(broadcaster, payment, sentNoteOf(signed));
      // A lost one with a lower nonce will soon be decided. One with the next nonce could follow the payment, which therefore
      // has to take that nonce itself.
      const next = near.find(({ nonce }) => nonce > signed.nonce);
      const note = next && (await findSent(next.transaction.id));
      if (note) await attempt(() => useUpNonce(signer, [note]));
    }
    throw mayArrive();
  });
}

/** The record of a signed transaction. With the signed bytes in it, the next start can broadcast it again. */
export const evmPaymentOf = (
  value: string,
  to: string,
  { hash: id, from, chainId, raw }: SignedTransaction,
  options: PaymentOptions,
) => paymentOf(from, { id, from, to, value, chainId, signedTransaction: raw }, options);

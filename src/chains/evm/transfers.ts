import { sleeper } from "~/core/async";
import { checkLost, mayArrive } from "~/wallet/lostPayments";
import { paymentOf, submitPayment } from "~/wallet/payments";
import type { Payment, PaymentOptions } from "~/wallet/paymentTypes";
import { agreementFor } from "./agreement";
import { broadcasterOf } from "./broadcaster";
import { isInPool } from "./lostOutcome";
import { nonceOf, sentNoteOf } from "./nonces";
import type { EvmService } from "./service";
import type { EvmSigner } from "./signer";
import type { EvmRequest, SignedTransaction, TransferOptions } from "./types";

/** Signs, records and broadcasts a payment that the user has confirmed. Throws when it was surely not sent. */
export function sendPayment(
  service: EvmService,
  signer: EvmSigner,
  request: EvmRequest,
  { receiver, amount, ...options }: TransferOptions & { receiver: string; amount: string },
): Promise<string> {
  const { from, shownFee } = options;
  const gasPrice = options.gasPrice ? BigInt(options.gasPrice) : undefined;
  const agreement = agreementFor({ from, shownFee }, request.value);
  return signer.inTurn(async () => {
    // Signed first, since its nonce decides whether an equal payment can arrive beside it.
    const signed = await signer.signTransaction({ ...request, gasPrice }, agreement);
    const payment = evmPaymentOf(amount, receiver, signed, options);
    await avoidDoublePayment(service, payment, signed.nonce);
    return submitPayment(broadcasterOf(service), payment, sentNoteOf(signed));
  });
}

/** The record of a signed transaction. With the signed bytes in it, the next start can broadcast it again. */
export const evmPaymentOf = (
  value: string,
  to: string,
  { hash: id, from, chainId, raw }: SignedTransaction,
  options: PaymentOptions,
) => paymentOf(from, { id, from, to, value, chainId, signedTransaction: raw }, options);

/** Longer than it takes to mine several blocks. */
const MAX_WAIT_MS = 30_000;

/**
 * Equal payments may be lost and still arrive. Returns when none of them can arrive beside the new one; throws when one has
 * arrived, or stays open.
 */
async function avoidDoublePayment(service: EvmService, { scope, transaction }: Payment, nonce: number) {
  for (const end = Date.now() + MAX_WAIT_MS; Date.now() < end; await sleeper(1000)) {
    const equal = await checkLost(broadcasterOf(service), scope.wallet, transaction, scope.tokenAddress);
    let isEarlierOpen = false;
    for (const { transaction: lost } of equal) {
      const lostNonce = (await nonceOf(lost)) ?? 0;
      // It would follow the new payment, if some node has kept it.
      if (lostNonce > nonce && (await isInPool(service, lost))) throw mayArrive();
      // It is decided before the new payment can be mined, so it is worth waiting for.
      if (lostNonce < nonce) isEarlierOpen = true;
      // Of two with the same nonce the chain takes only one.
    }
    if (!isEarlierOpen) return;
  }
  throw mayArrive();
}

import { sleeper } from "~/core/async";
import { doublePaymentRefusal } from "~/payments/lostPayments";
import { paymentOf, submitPayment } from "~/payments/submitAndFollow";
import type { PaymentOptions } from "~/payments/types";
import type { EvmService } from "../service";
import type { EvmRequest, SignedTransaction, TransferOptions } from "../types";
import { agreementFor } from "./agreement";
import { broadcasterOf } from "./broadcaster";
import { findObstacle, payFiller } from "./doublePayments";
import { sentNoteOf } from "./nonces";
import type { EvmSigner } from "./signer";

/** How long a payment waits for the end of a lost one that could arrive beside it: several blocks. */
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
    // An earlier payment that was called lost may still arrive: then this one waits until a block has decided about that.
    // Without a sign: the device's clock may be set back meanwhile, and the account's other payments wait as well.
    for (const start = Date.now(); Math.abs(Date.now() - start) < MAX_WAIT_MS; await sleeper(1000)) {
      // Signed first, since its nonce decides whether a lost payment can arrive beside it.
      const signed = await signer.signTransaction({ ...request, gasPrice }, agreement);
      const payment = evmPaymentOf(amount, receiver, signed, options);
      const obstacle = await findObstacle(broadcaster, signer.provider, payment, signed.nonce);
      if (!obstacle) return submitPayment(broadcaster, payment, sentNoteOf(signed));
      if (obstacle !== "a block") await payFiller(signer, obstacle);
    }
    throw doublePaymentRefusal();
  });
}

/** The record of a signed transaction. With the signed bytes in it, the next start can broadcast it again. */
export const evmPaymentOf = (
  value: string,
  to: string,
  { hash: id, from, chainId, raw }: SignedTransaction,
  options: PaymentOptions,
) => paymentOf(from, { id, from, to, value, chainId, signedTransaction: raw }, options);

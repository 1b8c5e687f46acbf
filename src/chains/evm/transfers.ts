import { sleeper } from "~/core/async";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { checkLost } from "~/wallet/lostPayments";
import { paymentOf, submitPayment } from "~/wallet/payments";
import type { Broadcaster, Payment, PaymentOptions } from "~/wallet/paymentTypes";
import { Refusal } from "~/wallet/refusal";
import { agreementFor } from "./agreement";
import { broadcastTo } from "./broadcast";
import { loadTools } from "./loadTools";
import { sentNoteOf, settleNonce } from "./nonces";
import type { EvmSigner } from "./signer";
import { checkOrRebroadcast, type EvmService, findLostOutcome, isInPool, readHistoryOf } from "./transactionOutcome";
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
  const { decodeSigned } = await loadTools();
  for (const end = Date.now() + MAX_WAIT_MS; Date.now() < end; await sleeper(1000)) {
    const equal = await checkLost(broadcasterOf(service), scope.wallet, transaction, scope.tokenAddress);
    const lost = equal.map((note) => {
      const sent = sentOf(note.transaction);
      return { ...sent, nonce: decodeSigned(sent.raw).nonce };
    });
    // One with a higher nonce than the new payment's would follow it, if some node has kept it.
    for (const one of lost) if (one.nonce > nonce && (await isInPool(service, one))) throw openRefusal();
    // One with a lower nonce is decided before the new payment can be mined, so it is worth waiting for. Of two with the
    // same nonce the chain takes only one.
    if (!lost.some((one) => one.nonce < nonce)) return;
  }
  throw openRefusal();
}

const openRefusal = () =>
  new Refusal("An equal payment may still arrive", { message: "sendTokenScreen.earlierMayArrive", context: {} });

/** What `wallet/payments.ts` needs to send and follow a payment on EVM chains. */
export const broadcasterOf = (service: EvmService): Broadcaster => ({
  async broadcast(transaction) {
    const provider = service.providers[transaction.chainId];
    if (provider) await broadcastTo(provider, sentOf(transaction));
  },
  outcomeOf: (transaction) => checkOrRebroadcast(service, sentOf(transaction)),
  readHistory: (transaction, page) => readHistoryOf(sentOf(transaction), page),
  outcomeOfLost: (transaction) => findLostOutcome(service, sentOf(transaction)),
  onSettled({ id, chainId }, outcome) {
    settleNonce(id, outcome);
    service.clearBalanceCache(chainId);
  },
});

const sentOf = ({ id, from, chainId, signedTransaction }: TrackedTransaction) => ({
  hash: id as SignedTransaction["hash"],
  raw: signedTransaction as SignedTransaction["raw"],
  from,
  chainId,
});

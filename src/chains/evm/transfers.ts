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
  const gasPrice = options.gasPrice ? BigInt(options.gasPrice) : undefined;
  const agreement = agreementFor(options, request.value);
  return signer.inTurn(async () => {
    // Signed first, since its nonce decides whether an equal payment can arrive beside it.
    const signed = await signer.signTransaction({ ...request, gasPrice }, agreement);
    const payment = evmPaymentOf(amount, receiver, signed, options);
    await avoidDoublePayment(service, payment, signed.nonce);
    return submitPayment(broadcasterOf(service), payment, sentNoteOf(signed));
  });
}

/** The record of a signed transfer. With the signed bytes in it, the next start can broadcast it again. */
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
    const lost = await checkLost(broadcasterOf(service), scope.wallet, transaction, scope.tokenAddress);
    const sent = lost.map(({ transaction: earlier }) => sentOf(earlier));
    const nonceOf = ({ raw }: (typeof sent)[0]) => decodeSigned(raw).nonce;
    // It was too high. A node that has kept the lost payment would let it follow the new one.
    for (const later of sent.filter((one) => nonceOf(one) > nonce))
      if (await isInPool(service, later)) throw openRefusal();
    // A lower one is decided before the new payment can be mined, so it is worth waiting for. Of the same nonce the chain
    // takes only one.
    if (!sent.some((one) => nonceOf(one) < nonce)) return;
  }
  throw openRefusal();
}

const openRefusal = () =>
  new Refusal("An equal payment may still arrive", { message: "sendTokenScreen.earlierMayArrive", context: {} });

/** What `wallet/payments.ts` needs to send and follow a payment on EVM chains. */
export const broadcasterOf = (service: EvmService): Broadcaster => ({
  async broadcast(transfer) {
    const provider = service.providers[transfer.chainId];
    if (provider) await broadcastTo(provider, sentOf(transfer));
  },
  outcomeOf: (transfer) => checkOrRebroadcast(service, sentOf(transfer)),
  readHistory: (transfer, page) => readHistoryOf(sentOf(transfer), page),
  outcomeOfLost: (transfer) => findLostOutcome(service, sentOf(transfer)),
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

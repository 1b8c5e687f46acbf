import { sleeper } from "~/core/async";
import { addPendingTransaction, type TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { follow, paymentOf, resume, submitPayment } from "~/wallet/payments";
import type { Broadcaster, Payment } from "~/wallet/paymentTypes";
import { Refusal } from "~/wallet/refusal";
import { checkRefused } from "~/wallet/refusedPayments";
import { agreementFor } from "./agreement";
import { broadcast } from "./broadcast";
import { loadTools } from "./loadTools";
import { sentNoteOf, settleNonce } from "./nonces";
import type { EvmSigner } from "./signer";
import { type EvmService, findOutcome, findRefusedOutcome, readHistoryOf } from "./transactionOutcome";
import type { EvmRequest, SignedTransaction, TransferOptions } from "./types";

const signedOf = ({ id, signedTransaction }: TrackedTransaction) => ({
  hash: id as SignedTransaction["hash"],
  raw: signedTransaction as SignedTransaction["raw"],
});

/** What `wallet/payments.ts` needs to send and follow a payment on EVM chains. */
export const broadcasterOf = (service: EvmService): Broadcaster => ({
  async broadcast(payment) {
    const provider = service.providers[payment.chainId];
    if (provider) await broadcast(provider, signedOf(payment));
  },
  outcomeOf: (payment) => findOutcome(service, { ...payment, ...signedOf(payment) }),
  readHistory: (payment, page) => readHistoryOf({ ...payment, ...signedOf(payment) }, page),
  outcomeOfRefused: (payment) => findRefusedOutcome(service, { ...payment, ...signedOf(payment) }),
  onSettled({ id, chainId }, outcome) {
    settleNonce(id, outcome);
    service.clearBalanceCache(chainId);
  },
});

/** The record of a signed transfer. With the signed bytes in it, the next start can broadcast it again. */
export const evmPaymentOf = (
  value: string,
  to: string,
  { hash: id, from, chainId, raw }: SignedTransaction,
  options: Partial<TransferOptions>,
) => paymentOf(from, { id, from, to, value, chainId, signedTransaction: raw }, options);

/** Adds a record for a transfer that is not sent by `transfer`. */
export function recordTransfer(
  value: string,
  to: string,
  signed: SignedTransaction,
  options: Partial<TransferOptions> = {},
) {
  const { scope, transaction } = evmPaymentOf(value, to, signed, options);
  addPendingTransaction(scope, { transaction });
}

/** Follows a recorded transfer to its end. */
export const followRecorded = (
  service: EvmService,
  payment: Pick<Payment, "scope" | "transaction" | "memo" | "symbol">,
) => follow(broadcasterOf(service), payment);

/** Longer than it takes to mine several blocks. */
const MAX_WAIT_MS = 30_000;

/**
 * An equal payment was refused but may still arrive. With the same nonce only one of the two can. With an earlier nonce it
 * is decided before the new one could be mined: this waits for that, and throws when it takes too long or has arrived.
 */
async function avoidDoublePayment(
  broadcaster: Broadcaster,
  { from, chainId, nonce }: SignedTransaction,
  to: string,
  value: string,
  tokenAddress?: string,
) {
  const { decodeSigned } = await loadTools();
  for (const end = Date.now() + MAX_WAIT_MS; Date.now() < end; await sleeper(1000)) {
    const refused = await checkRefused(broadcaster, from, { chainId, to, value }, tokenAddress);
    if (!refused || decodeSigned(signedOf(refused.transaction).raw).nonce >= nonce) return;
  }
  throw new Refusal("An equal payment may still arrive", { message: "sendTokenScreen.earlierMayArrive", context: {} });
}

/** Signs, records and broadcasts a payment that the user has confirmed. Throws when it was surely not sent. */
export async function transfer(
  service: EvmService,
  signer: EvmSigner,
  request: EvmRequest,
  to: string,
  amount: string,
  options: TransferOptions,
): Promise<string> {
  const gasPrice = options.gasPrice ? BigInt(options.gasPrice) : undefined;
  const agreement = agreementFor(options, request.value);
  const broadcaster = broadcasterOf(service);
  const { hash } = await signer.sendTransaction({ ...request, gasPrice }, agreement, async (signed) => {
    await avoidDoublePayment(broadcaster, signed, to, amount, options.tokenAddress);
    await submitPayment(broadcaster, evmPaymentOf(amount, to, signed, options), sentNoteOf(signed));
  });
  return hash;
}

/**
 * For a transfer that was pending when the app ended. One of the other network waits until the app runs there again.
 */
export async function settlePending(service: EvmService, scope: TrackedTransactionScope, id: string) {
  if (service.providers[scope.chainId]) await resume(broadcasterOf(service), scope, id);
}

import { addPendingTransaction, type TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { type Broadcaster, follow, type Payment, paymentOf, resume, submitPayment } from "~/wallet/payments";
import { checkRefused } from "~/wallet/refusedPayments";
import { agreementFor } from "./agreement";
import { sentNoteOf, settleNonce } from "./nonces";
import type { EvmSigner } from "./signer";
import { broadcast, type Endpoints, findOutcome, findRefusedOutcome, readHistoryOf } from "./transactionOutcome";
import type { EvmRequest, SignedTransaction, TransferOptions } from "./types";

const signedOf = ({ id, signedTransaction }: TrackedTransaction) => ({
  hash: id as SignedTransaction["hash"],
  raw: signedTransaction as SignedTransaction["raw"],
});

/** How the EVM chains take what is signed. */
export const broadcasterOf = (service: Endpoints): Broadcaster => ({
  async broadcast(payment) {
    const provider = service.providers[payment.chainId];
    if (provider) await broadcast(provider, signedOf(payment));
  },
  outcomeOf: (payment) => findOutcome(service, { ...payment, ...signedOf(payment) }),
  readHistory: (payment, page) => readHistoryOf({ ...payment, ...signedOf(payment) }, page),
  outcomeOfRefused: (payment) => findRefusedOutcome(service, { ...payment, ...signedOf(payment) }),
  onSettled({ id, chainId }, outcome) {
    settleNonce(id, outcome);
    service.forgetReadings(chainId);
  },
});

/** What is kept of a signed transfer: with its bytes it can be carried through, whatever happens to the app. */
export const evmPaymentOf = (
  value: string,
  to: string,
  { hash: id, from, chainId, raw }: SignedTransaction,
  options: Partial<TransferOptions>,
) => paymentOf(from, { id, from, to, value, chainId, signedTransaction: raw }, options);

/** Files a transfer that something else than `transfer` sends. */
export function recordTransfer(
  value: string,
  to: string,
  signed: SignedTransaction,
  options: Partial<TransferOptions> = {},
) {
  const { scope, transaction } = evmPaymentOf(value, to, signed, options);
  addPendingTransaction(scope, { transaction });
}

/** Follows a filed transfer to its end. */
export const followRecorded = (
  service: Endpoints,
  payment: Pick<Payment, "scope" | "transaction" | "memo" | "symbol">,
) => follow(broadcasterOf(service), payment);

/** Carries out what a person has confirmed, and keeps track of it. Throws when it was surely not sent. */
export async function transfer(
  service: Endpoints,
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
    // Only now: either this one has the nonce of an earlier one that was refused, or the chain knows already that it arrived.
    await checkRefused(broadcaster, signed.from, { chainId: signed.chainId, to, value: amount }, options.tokenAddress);
    await submitPayment(broadcaster, evmPaymentOf(amount, to, signed, options), sentNoteOf(signed));
  });
  return hash;
}

/** For a transfer that was pending when the app ended. Another network's waits until the app runs on that again. */
export async function settlePending(service: Endpoints, scope: TrackedTransactionScope, id: string) {
  if (service.providers[scope.chainId]) await resume(broadcasterOf(service), scope, id);
}

import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { readState, saveState, staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";
import { journal, type Note } from "~/store/journal";
import {
  addPendingTransaction,
  removePendingTransaction,
  type TrackedTransactionScope,
  updatePendingTransaction,
} from "~/store/reactiveTransaction/actions";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { findEnd } from "./decideEnd";
import { memos } from "./memos";
import { Refusal } from "./refusal";
import type { Broadcaster, Outcome, Payment, PaymentBroadcaster, PaymentOptions, SentTransaction } from "./types";

// Every payment, whatever its chain: written down, broadcast, and followed until the chain has decided. A chain family's
// `PaymentBroadcaster` does what differs.

/** `wallet` is the EVM address of the paying wallet, whatever the chain. */
export function paymentOf(
  wallet: string,
  transaction: Pick<TrackedTransaction, "id" | "from" | "to" | "value" | "chainId" | "signedTransaction">,
  { tokenAddress, symbol = "", memo }: PaymentOptions,
): Payment {
  const now = Date.now();
  return {
    scope: { wallet, chainId: transaction.chainId, tokenAddress },
    symbol,
    memo,
    transaction: {
      ...transaction,
      hashes: [transaction.id],
      fee: "0",
      createdTime: now,
      blockTime: now,
      status: "pending",
      ...(tokenAddress && { contractInfo: { address: tokenAddress, symbol } }),
    },
  };
}

// A payment that is not over has one of these notes in the journal, which says what the next start does. A chain family may keep
// others beside it: see `changedNotes`.

/** The payment may have left: the next start goes on with it. */
interface PaymentNote extends Note, Payment {
  kind: "payment";
}

/** The word under which journals have always kept lost payments. */
export const LOST = "refused";

/**
 * A payment that a node has refused, or that no block has taken in time. It is not sent again, but some node may have it all the
 * same: `lostPayments.ts` checks that before the same receiver is paid again.
 */
export interface LostNote extends Note, Payment {
  kind: typeof LOST;
}

/** Whether a transaction that has ended like this is lost: one that has failed in a block is not. */
export const isLostBy = (end: Outcome | Refusal) =>
  end instanceof Refusal || (end.status === "failed" && !end.blockTime);

const paymentNoteOf = ({ scope, transaction, symbol, memo }: Payment): PaymentNote => ({
  kind: "payment",
  id: transaction.id,
  scope,
  transaction,
  symbol,
  memo,
});
const lostNoteOf = (payment: Payment): LostNote => ({ ...paymentNoteOf(payment), kind: LOST });

const recordOf = ({ wallet, chainId, tokenAddress }: TrackedTransactionScope, id: string) =>
  readState().reactiveTransaction.transactions[wallet]?.[constructKey(chainId, tokenAddress)]?.[id];

/**
 * Writes a signed payment down, broadcasts it and follows it to its end. Returns its id, also when the node gives no clear
 * answer. Throws a `Refusal` when a node names a reason against it; then the history does not show it.
 *
 * `beside`: notes of the chain family, written in the same step. The family removes them.
 */
export async function submitPayment(
  broadcaster: PaymentBroadcaster,
  given: Payment,
  ...beside: Note[]
): Promise<string> {
  const transaction = { ...given.transaction, network: broadcaster.network };
  const payment = { ...given, transaction };
  const { scope } = payment;
  const { id } = transaction;
  // On Solana two equal payments that name the same block are one transaction: it would be paid once, and shown as two.
  if (recordOf(scope, id)?.status === "pending") throw new Refusal("This very payment is on its way already");
  await writeDown(payment, ...beside);
  try {
    await broadcaster.broadcast(transaction);
  } catch (error) {
    if (error instanceof Refusal) {
      await noteEnd(broadcaster, payment, error);
      staticDispatch(removePendingTransaction(scope, { id }));
      throw error;
    }
    // After any other error a node may have it all the same.
  }
  follow(broadcaster, payment);
  return id;
}

/** Puts a payment into the journal, in place of the note that calls it lost if there is one, and into the history. */
async function writeDown(payment: Payment, ...beside: Note[]) {
  // The answer does not matter: when the device's storage is full, the payment is sent all the same.
  await journal.exchange([lostNoteOf(payment)], paymentNoteOf(payment), ...beside);
  // Dispatches by itself.
  addPendingTransaction(payment.scope, { transaction: payment.transaction });
}

/** Writes down a payment that was broadcast elsewhere. One that is known already keeps its record, signed bytes included. */
export async function writeDownSent(payment: Payment) {
  if (!recordOf(payment.scope, payment.transaction.id)) await writeDown(payment);
}

/** Writes down a lost payment that has arrived all the same, and follows it to its end. */
export async function writeDownArrived(broadcaster: PaymentBroadcaster, lost: Payment) {
  const payment: Payment = { ...lost, transaction: { ...lost.transaction, status: "pending" } };
  await writeDown(payment);
  follow(broadcaster, payment);
}

// Following

/** The transactions that are being followed, by id. */
const followed = new Map<string, { chainId: number }>();

/** Their records stay pending until the next start. */
export function stopFollowing(chainId: number) {
  for (const [id, entry] of followed) if (entry.chainId === chainId) followed.delete(id);
}

/**
 * Returns a function that tells whether the payment is still to be followed. It is not once the chain is stopped, or when the owner
 * has wiped the whole app. Deleting a wallet leaves its records: a payment may have to be broadcast again.
 */
function startFollowing({ scope, transaction: { id } }: Payment) {
  const entry = { chainId: scope.chainId };
  followed.set(id, entry);
  return () => followed.get(id) === entry && recordOf(scope, id) !== undefined;
}

/** Waits until the chain has decided, then updates record and balance and notifies the user. */
export async function follow(broadcaster: PaymentBroadcaster, payment: Payment) {
  if (!followed.has(payment.transaction.id)) await followToEnd(broadcaster, payment, startFollowing(payment));
}

async function followToEnd(broadcaster: PaymentBroadcaster, payment: Payment, isWanted: () => boolean) {
  const { scope, transaction, symbol } = payment;
  const outcome = await waitForOutcome(broadcaster, transaction, isWanted);
  if (!outcome) return;
  // First, or the next start could send again what the user was told had failed.
  await settle(broadcaster, payment, outcome);
  const isSent = outcome.status === "successful";
  notifyUser(isSent, scope.chainId, transaction.value, scope.tokenAddress, symbol).catch(() => {});
}

/**
 * Polls until the chain has decided, however long that takes. Undefined once `isWanted` says no, which is told what was found last.
 */
export async function waitForOutcome(
  broadcaster: Broadcaster,
  transaction: SentTransaction,
  isWanted: (found?: Outcome | "forgotten") => boolean,
): Promise<Outcome | undefined> {
  for (let pause = 1000; ; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    if (!isWanted()) return undefined;
    const found = await attempt(() => findEnd(broadcaster, transaction));
    if (!isWanted(found)) return undefined;
    if (typeof found === "object") return found;
  }
}

// The end

/** Notes how a payment has ended. Returns whether it is lost; otherwise its own note stays until the state is in storage. */
async function noteEnd(broadcaster: PaymentBroadcaster, payment: Payment, end: Outcome | Refusal): Promise<boolean> {
  const changed = (await broadcaster.changedNotes?.(payment.transaction, end)) ?? [];
  const isLost = isLostBy(end);
  if (isLost) {
    // One that was refused at once is taken out of the history; any other stays there, as "failed". If the app ends before that is
    // stored, `restorePayments` tells them apart by this status: still "pending", or "failed".
    const transaction = { ...payment.transaction, ...("status" in end && { status: end.status }) };
    await journal.exchange([paymentNoteOf(payment)], lostNoteOf({ ...payment, transaction }), ...changed);
  } else if (changed.length) await journal.keep(...changed);
  return isLost;
}

async function settle(broadcaster: PaymentBroadcaster, payment: Payment, outcome: Outcome) {
  const { scope, transaction } = payment;
  const { chainId, tokenAddress } = scope;
  const isLost = await noteEnd(broadcaster, payment, outcome);
  broadcaster.onSettled?.(transaction);
  storeMemo(payment, outcome.status);
  staticDispatch(
    tokenAddress ? getBalanceContract(chainId, constructKey(chainId, tokenAddress)) : getBalanceChain(chainId),
  );
  staticDispatch(updatePendingTransaction(scope, { id: transaction.id, ...outcome }));
  // The note is needed until the new state is in storage.
  if ((await saveState()) && !isLost) await journal.remove(paymentNoteOf(payment));
  followed.delete(transaction.id);
}

function storeMemo({ scope: { chainId }, transaction, memo }: Payment, status: string) {
  const { id, from, to } = transaction;
  if (status !== "successful" || !memo) return;
  attempt(() => memos.service?.createMemo(chainId, id, memo, memoName(from, chainId), memoName(to, chainId)));
}

// Letter case does not matter in an EVM address, but it does in the memo's key.
const memoName = (address: string, chainId: number) => (chainId > 0 ? address.toLowerCase() : address);

/** Loads the notifications only now: the first screen does not need them. */
async function notifyUser(
  ...outcome: [success: boolean, chainId: number, amount: string, token?: string, symbol?: string]
) {
  const { LocalNotifications } = await import("~/services/messaging/localNotifications");
  LocalNotifications.transactionNotification(...outcome);
}

// After a restart, and whenever the user changes to another wallet

/** Brings the stored state up to date with the journal: the app may have ended before it was saved. */
export async function restorePayments() {
  for (const { scope, id, transaction } of await journal.all<LostNote>(LOST)) {
    // A lost payment must not be sent again, as a pending one would be.
    if (recordOf(scope, id)?.status !== "pending") continue;
    const { status } = transaction;
    const wasRefused = status === "pending";
    staticDispatch(
      wasRefused ? removePendingTransaction(scope, { id }) : updatePendingTransaction(scope, { id, status }),
    );
  }
  for (const note of await journal.all<PaymentNote>("payment")) {
    const record = recordOf(note.scope, note.id);
    if (!record) addPendingTransaction(note.scope, { transaction: note.transaction });
    else if (record.status !== "pending" && !followed.has(note.id)) {
      // The app ended in the middle of `settle`, or a page of the chain's history has told the end.
      storeMemo(note, record.status);
      await journal.remove(note);
    }
  }
}

/** Goes on with a payment that nobody follows yet: settles it, or follows it further. */
export async function followAgain(broadcaster: PaymentBroadcaster, scope: TrackedTransactionScope, id: string) {
  const transaction = recordOf(scope, id);
  if (transaction?.status !== "pending" || !isOnThisNetwork(broadcaster, transaction)) return;
  const note = (await journal.all<PaymentNote>("payment")).find((known) => known.id === id);
  const payment = note ?? { scope, transaction, symbol: transaction.contractInfo?.symbol };
  if (followed.has(id)) return;
  const isWanted = startFollowing(payment);
  const outcome = await attempt(() => findEnd(broadcaster, transaction));
  if (typeof outcome !== "object") followToEnd(broadcaster, payment, isWanted);
  // It has ended while the app was closed: the history shows that, and a notification would come late.
  else if (isWanted()) await settle(broadcaster, payment, outcome);
}

/**
 * Whether a transaction belongs to the network that the app runs on. The other network's chain of the same id does not know it,
 * and would call it failed.
 */
export const isOnThisNetwork = ({ network }: Broadcaster, transaction: TrackedTransaction) =>
  !network || !transaction.network || transaction.network === network;

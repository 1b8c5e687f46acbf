import type { Network } from "~/chains/catalogue/types";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { readState, saveState, staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";
import {
  addPendingTransaction,
  removePendingTransaction,
  type TrackedTransactionScope,
  updatePendingTransaction,
} from "~/store/reactiveTransaction/actions";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { journal, type Note } from "./journal";
import { memos } from "./memos";

/** What a chain says of a transfer. */
export interface Outcome {
  status: "successful" | "failed";
  /** Milliseconds; missing when the transfer never got into a block. */
  blockTime?: number;
  /** Decimal text in the chain's coin. */
  fee?: string;
  /** The number of its block, as text. An endpoint that lacks it knows nothing of the transfer. */
  block?: string;
}

/** The chain names a reason (funds, fee, its own rules) why it will never carry a transfer out. All else leaves it open. */
export class Refusal extends Error {
  constructor(
    message: string,
    /** What to tell the person. Undefined where the general words do. */
    readonly reason?: RefusalReason,
  ) {
    super(message);
  }
}

export type RefusalReason =
  | { message: "sendTokenScreen.earlierHasArrived" | "notNFTOwner"; context: Record<string, never> }
  | { message: "minimumTransferForRent"; context: { minimumAmount: string } };

/** What a send answers. Null, or an empty hash with the reason: it was surely not sent. */
export type SendResult = { transactionHash: string; error?: RefusalReason } | null;

/** A page of an account's own history, newest first. */
export interface OwnHistoryPage {
  /**
   * Every transaction on it, also one that no list would show: what is missing here counts as never made. Reading throws
   * when the page cannot be told whole.
   */
  entries: (Pick<TrackedTransaction, "id" | "status"> & Partial<Pick<TrackedTransaction, "blockTime" | "fee">>)[];
  /**
   * Whether something on it is older than the transfer. The chain's own clock or count has to say so: the phone's clock,
   * which dates our records, may be wrong.
   */
  hasOlder: boolean;
}

/** How a chain family carries out what is signed. The rest is the same for all of them and stands below. */
export interface Broadcaster {
  /** For the chains that have the same id on both networks. */
  network?: Network;
  /** Offers the signed bytes of `signedTransaction`. Throws a `Refusal`, or anything else when nobody can tell. */
  broadcast(transfer: TrackedTransaction): Promise<unknown>;
  /**
   * What the chain says has become of a transfer; undefined while that is open or cannot be read. "over": no block can take
   * it any more, and no endpoint knows it. Then its account's history decides. What the network has forgotten may be
   * offered again here.
   */
  outcomeOf(transfer: TrackedTransaction): Promise<Outcome | "over" | undefined>;
  /**
   * A page, from 1, of the history of the account that pays. Chains that list tokens apart give the list in which the
   * transfer would stand. Needed wherever `outcomeOf` may answer "over".
   */
  readHistory?(transfer: TrackedTransaction, page: number): Promise<OwnHistoryPage>;
  /** Called before the balances are read anew. */
  onSettled?(transfer: TrackedTransaction, outcome: Outcome): void;
  /**
   * What the chain knows of a payment that a node has refused, or that was given up, which is offered to nobody here. "open": a
   * block may still take it. "over": it can arrive no more. Where this is missing, such a payment is forgotten.
   */
  outcomeOfRefused?(transfer: TrackedTransaction): Promise<"arrived" | "open" | "over">;
  /** The next payment takes the place of those that were refused: only one of them can arrive. */
  isReplacing?: boolean;
}

/** A transfer that is signed, and of which the chain has not heard yet. */
export interface Payment {
  scope: TrackedTransactionScope;
  /** Its id is known from the signed bytes alone. */
  transaction: TrackedTransaction;
  /** For the notice at its end. */
  symbol?: string;
  /** Stored on the VYN chain once the transfer has succeeded. */
  memo?: string;
}

/** What a person has agreed to with every payment, whatever else they were shown. */
export interface Agreed {
  /** The account on the sheet, on the chain that pays: no other one signs. */
  from: string;
  /** The whole fee on the sheet: decimal text in the chain's own coin. Undefined when the sheet could not name one. */
  shownFee: string | undefined;
}

/** What a payment has besides receiver and amount. */
export interface PaymentOptions extends Partial<Agreed> {
  /** Stored on the VYN chain once the transfer has succeeded. */
  memo?: string;
  /** The token's contract; without one it is the chain's coin. */
  tokenAddress?: string;
  symbol?: string;
}

/** For services that sign: nobody can forget to say what the person was shown. */
export type AgreedPayment = PaymentOptions & Agreed;

/** The payment that a signed transfer makes. `wallet` is the EVM address of the wallet that pays, whatever the chain. */
export function paymentOf(
  wallet: string,
  signed: Pick<TrackedTransaction, "id" | "from" | "to" | "value" | "chainId" | "signedTransaction">,
  { tokenAddress, symbol = "", memo }: Omit<PaymentOptions, keyof Agreed>,
): Payment {
  const now = Date.now();
  return {
    scope: { wallet, chainId: signed.chainId, tokenAddress },
    symbol,
    memo,
    transaction: {
      ...signed,
      hashes: [signed.id],
      fee: "0",
      createdTime: now,
      blockTime: now,
      status: "pending",
      ...(tokenAddress && { contractInfo: { address: tokenAddress, symbol } }),
    },
  };
}

interface PaymentNote extends Note, Payment {
  kind: "payment";
}

export const REFUSED = "refused";

/** A node may have taken it all the same: `refusedPayments.ts` asks before the same receiver is paid again. */
export interface RefusedNote extends Note, Payment {
  kind: typeof REFUSED;
}

const paymentNoteOf = ({ scope, transaction, symbol, memo }: Payment): PaymentNote => ({
  scope,
  transaction,
  symbol,
  memo,
  kind: "payment",
  id: transaction.id,
});

/**
 * What waits on the other network is looked after when the app runs there again: here the chain of the same id knows nothing
 * of it, and would have it fail.
 */
export const isWithin = ({ network }: Broadcaster, transfer: TrackedTransaction) =>
  !network || !transfer.network || transfer.network === network;

const recordOf = ({ wallet, chainId, tokenAddress }: TrackedTransactionScope, id: string) =>
  readState().reactiveTransaction.transactions[wallet]?.[constructKey(chainId, tokenAddress)]?.[id];

/**
 * Writes a signed transfer down, sends it and follows it to its end. Gives its id, also when nobody can tell whether the
 * chain has it. Throws a `Refusal` when it was surely not sent, and then leaves no trace of it.
 *
 * `beside`: what the chain family itself notes about it. It is written in the same instant, and the family removes it.
 */
export async function submitPayment(broadcaster: Broadcaster, signed: Payment, ...beside: Note[]): Promise<string> {
  const payment = { ...signed, transaction: { ...signed.transaction, network: broadcaster.network } };
  const { scope, transaction } = payment;
  const { id } = transaction;
  // Two equal payments that name the same block are one transaction: it would be paid once, and shown as two.
  if (recordOf(scope, id)?.status === "pending") throw new Refusal("This very payment is on its way already");
  // A device that saves nothing any more must not lock money in: the payment goes all the same.
  await journal.add<Note>(paymentNoteOf(payment), ...beside);
  addPendingTransaction(scope, { transaction });
  try {
    await broadcaster.broadcast(transaction);
  } catch (error) {
    if (error instanceof Refusal) {
      if (broadcaster.outcomeOfRefused) await journal.add<RefusedNote>({ ...paymentNoteOf(payment), kind: REFUSED });
      await journal.remove(paymentNoteOf(payment));
      staticDispatch(removePendingTransaction(scope, { id }));
      throw error;
    }
  }
  follow(broadcaster, payment);
  return id;
}

/** The transfers that are waited for, by id. */
const followed = new Map<string, { chainId: number }>();

/** Their records stay pending until the next start. */
export function stopFollowing(chainId: number) {
  for (const [id, watch] of followed) if (watch.chainId === chainId) followed.delete(id);
}

/** Begins to wait for a transfer, unless somebody does so already. The answer tells whether it is still wanted. */
function watch({ scope, transaction: { id } }: Payment) {
  if (followed.has(id)) return undefined;
  const mine = { chainId: scope.chainId };
  followed.set(id, mine);
  // An explorer's page may settle the record first, and a deleted wallet's last payment may have to be offered again. Only a
  // wipe ends it.
  return () => followed.get(id) === mine && recordOf(scope, id) !== undefined;
}

/** Waits for as long as it takes, then tells whoever should know. */
export async function follow(broadcaster: Broadcaster, payment: Payment) {
  const isWanted = watch(payment);
  if (isWanted) await waitForEnd(broadcaster, payment, isWanted);
}

const MAX_HISTORY_PAGES = 10;

/**
 * What an account's own history says of a transaction whose time is over. It has failed only when the history lacks it and
 * goes back to something older: one that is empty or cut off proves nothing, since whoever pays has been paid before.
 * Undefined while nobody can tell.
 */
export async function findInHistory(
  id: string,
  readPage: (page: number) => Promise<OwnHistoryPage>,
): Promise<Outcome | undefined> {
  for (let page = 1; page <= MAX_HISTORY_PAGES; page++) {
    const { entries, hasOlder } = await readPage(page);
    const listed = entries.find((entry) => entry.id === id);
    if (listed) {
      const { status, blockTime, fee } = listed;
      if (status === "pending") return undefined;
      return { status, ...(blockTime && { blockTime }), ...(fee && { fee }) };
    }
    if (hasOlder) return { status: "failed" };
    if (!entries.length) return undefined;
  }
}

/** How a transfer has ended; undefined while that is open, or while a witness is missing. */
async function findEnd(broadcaster: Broadcaster, transfer: TrackedTransaction): Promise<Outcome | undefined> {
  const outcome = await broadcaster.outcomeOf(transfer);
  if (outcome !== "over") return outcome;
  const { readHistory } = broadcaster;
  return readHistory && findInHistory(transfer.id, (page) => readHistory.call(broadcaster, transfer, page));
}

/** Asks until the chain has decided, however long that takes. Nothing once nobody wants to know any more. */
export async function waitForOutcome(broadcaster: Broadcaster, transfer: TrackedTransaction, isWanted = () => true) {
  let outcome: Outcome | undefined;
  for (let pause = 1000; !outcome; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    if (!isWanted()) return undefined;
    outcome = await attempt(() => findEnd(broadcaster, transfer));
  }
  return isWanted() ? outcome : undefined;
}

async function waitForEnd(broadcaster: Broadcaster, payment: Payment, isWanted: () => boolean) {
  const { scope, transaction, symbol } = payment;
  const outcome = await waitForOutcome(broadcaster, transaction, isWanted);
  if (!outcome) return;
  notifyUser(outcome.status === "successful", scope.chainId, transaction.value, scope.tokenAddress, symbol).catch(
    () => {},
  );
  settle(broadcaster, payment, outcome);
}

// To an EVM chain an address means the same in any letter case, to a memo's key it does not.
const memoName = (address: string, chainId: number) => (chainId > 0 ? address.toLowerCase() : address);

function storeMemo({ scope: { chainId }, transaction, memo }: Payment, status: string) {
  const { id, from, to } = transaction;
  if (status !== "successful" || !memo) return;
  attempt(() => memos.service?.createMemo(chainId, id, memo, memoName(from, chainId), memoName(to, chainId)));
}

async function settle(broadcaster: Broadcaster, payment: Payment, outcome: Outcome) {
  const { scope, transaction } = payment;
  const { chainId, tokenAddress } = scope;
  storeMemo(payment, outcome.status);
  broadcaster.onSettled?.(transaction, outcome);
  staticDispatch(
    tokenAddress ? getBalanceContract(chainId, constructKey(chainId, tokenAddress)) : getBalanceChain(chainId),
  );
  staticDispatch(updatePendingTransaction(scope, { id: transaction.id, ...outcome }));
  const isGivenUp = outcome.status === "failed" && !outcome.blockTime;
  if (isGivenUp && broadcaster.outcomeOfRefused)
    await journal.add<RefusedNote>({ ...paymentNoteOf(payment), kind: REFUSED });
  // Until the state is in storage, the note speaks for it.
  if (await saveState()) await journal.remove(paymentNoteOf(payment));
  followed.delete(transaction.id);
}

/** Loaded when there is something to tell. Nothing else waits for it, or depends on it. */
async function notifyUser(
  ...outcome: [success: boolean, chainId: number, amount: string, token?: string, symbol?: string]
) {
  const { LocalNotifications } = await import("~/services/messaging/localNotifications");
  LocalNotifications.transactionNotification(...outcome);
}

/** For the start, once the stored state is in place: brings back the records that it had not held yet. */
export async function recoverPayments() {
  for (const note of await journal.all<PaymentNote>("payment")) {
    const record = recordOf(note.scope, note.id);
    if (!record) addPendingTransaction(note.scope, { transaction: note.transaction });
    else if (record.status !== "pending" && !followed.has(note.id)) {
      // The app ended right after the end of this one.
      storeMemo(note, record.status);
      await journal.remove(note);
    }
  }
}

/**
 * For a transfer that was pending when the app ended: writes down what has become of it, and goes on following it where
 * that is still open.
 */
export async function resume(broadcaster: Broadcaster, scope: TrackedTransactionScope, id: string) {
  const transaction = recordOf(scope, id);
  if (transaction?.status !== "pending" || !isWithin(broadcaster, transaction)) return;
  const note = (await journal.all<PaymentNote>("payment")).find((known) => known.id === id);
  const payment = note ?? { scope, transaction, symbol: transaction.contractInfo?.symbol };
  const isWanted = watch(payment);
  if (!isWanted) return;
  const outcome = await attempt(() => findEnd(broadcaster, transaction));
  if (!outcome) waitForEnd(broadcaster, payment, isWanted);
  else if (isWanted()) settle(broadcaster, payment, outcome);
}

import type { Network } from "~/chains/catalogue/types";
import type { Note } from "~/store/journal";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { Refusal } from "./refusal";

/** What a user has agreed to with every payment, whatever else they were shown. */
export interface ShownTerms {
  /** The paying account that was shown: no other one signs. */
  from: string;
  /** The whole fee that was shown: decimal text in the chain's own coin. Undefined when no fee was known. */
  shownFee: string | undefined;
}

/** What a payment has besides receiver and amount. */
export interface PaymentOptions {
  /** Stored on the VYN chain once the payment has succeeded. No screen asks for one yet. */
  memo?: string;
  /** The token's contract; without one it is the chain's coin. */
  tokenAddress?: string;
  symbol?: string;
}

/** All that a chain's service needs to know of a payment besides receiver and amount. */
export interface AgreedPayment extends PaymentOptions, ShownTerms {}

/** A signed payment, from before its broadcast to its end. */
export interface Payment {
  scope: TrackedTransactionScope;
  /** Its id is computed from the signed bytes. */
  transaction: TrackedTransaction;
  /** For the notification at its end. */
  symbol?: string;
  memo?: string;
}

/** How a transaction has ended. */
export interface Outcome {
  status: "successful" | "failed";
  /** Milliseconds; missing when the transaction never got into a block. */
  blockTime?: number;
  /** Decimal text in the chain's coin. */
  fee?: string;
  /** The number of its block, as text. A node that lacks this block knows nothing of the transaction. */
  block?: string;
}

/** A page of an account's own history, newest first. */
export interface OwnHistoryPage {
  /** Every transaction on the page: one that is missing here counts as never made. Reading throws for a page with gaps. */
  entries: (Pick<TrackedTransaction, "id" | "status"> & Partial<Pick<TrackedTransaction, "blockTime" | "fee">>)[];
  /** Whether the page reaches back to before the transaction, by the chain's own clock or count: the phone's may be wrong. */
  reachesBack: boolean;
  /** Another transaction has taken its place, so that it can never arrive. */
  isReplaced?: boolean;
}

/** What is known of a transaction that was signed, whatever it does. */
export type SentTransaction = Pick<TrackedTransaction, "id" | "from" | "chainId" | "createdTime" | "signedTransaction">;

/**
 * What a chain's nodes say about the end of a transaction: `findEnd` decides by it. Undefined while it is open, or while no
 * node answers.
 * - An outcome: several nodes agree. On chains where only one is asked, its success counts, too.
 * - "unconfirmed": a single node says so and no other one could be asked, or it is not certain yet.
 * - "dropped": it is in no block, and no node takes it any more.
 * - "expired": no block takes it any more, and no node knows it; it may have arrived before.
 * - "forgotten": no block takes it any more, and no node can tell whether one has. For payments the history may tell that later.
 * - "unclear": nodes contradict one another, or they do not know whether it has ended.
 */
export type Finding = Outcome | { unconfirmed: Outcome } | "dropped" | "expired" | "forgotten" | "unclear" | undefined;

/** Sends signed transactions and tells how they ended: what differs between the chain families. */
export interface Broadcaster {
  /** For the chains that have the same id on both networks. */
  network?: Network;
  /** Sends `signedTransaction` to a node. Throws a `Refusal`, or any other error when it may have been taken. */
  broadcast(transaction: SentTransaction): Promise<unknown>;
  /** Asks the nodes how a transaction has ended. May broadcast again what the network has forgotten. */
  findingOf(transaction: SentTransaction): Promise<Finding>;
  /**
   * A page, from 1, of the sending account's history; of its tokens, where the chain lists those apart and one was sent.
   * Required wherever `findingOf` may leave the decision to the history.
   */
  readHistory?(transaction: SentTransaction, page: number): Promise<OwnHistoryPage>;
  /**
   * The family's own notes as they are after the end of a transaction, or after a refusal. They are stored in the same step as
   * the payment's, so that an end of the app never finds one of the two changed.
   */
  changedNotes?(transaction: SentTransaction, end: Outcome | Refusal): Promise<Note[]>;
  /** Called before the balances are read again. */
  onSettled?(transaction: SentTransaction): void;
}

/** For payments, which may also be lost and arrive later. `submitAndFollow.ts` does the rest. */
export interface PaymentBroadcaster extends Broadcaster {
  /** What has become of a lost payment, according to the nodes. "open": a block may still take it. Never broadcasts. */
  findingOfLost(transaction: SentTransaction): Promise<Finding | "open">;
  /** For `payOnce`: a newly signed payment replaces the lost ones, so that only one of them can arrive. */
  isReplacing?: boolean;
}

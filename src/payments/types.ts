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
 * What a chain's nodes say of a signed transaction. With the account's own history, `decideEnd` makes an `Outcome` of it, or leaves
 * the transaction pending.
 */
export type Finding =
  /** A block may still take it, or no node answers. */
  | "pending"
  /** Several nodes agree how it has ended. On chains where only one is asked, its success counts, too. */
  | Outcome
  /** One node says how it has ended, and no other one confirms that. */
  | { unconfirmed: Outcome }
  /** Nodes contradict one another. */
  | "unclear"
  /** It is in no block, and no node takes it any more. */
  | "dropped"
  /** It is too late for any block to take it, and no node knows it. One may have taken it before. */
  | "expired"
  /** Nodes cannot tell any more whether a block has taken it. */
  | "forgotten";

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
  /** The same for a lost payment. Never broadcasts. */
  findingOfLost(transaction: SentTransaction): Promise<Finding>;
  /** For `payOnce`: a newly signed payment replaces the lost ones, so that only one of them can arrive. */
  isReplacing?: boolean;
}

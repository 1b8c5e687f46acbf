import type { Network } from "~/chains/catalogue/types";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";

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
  /** The number of its block, as text. An endpoint that lacks this block knows nothing of the transaction. */
  block?: string;
}

/** A page of an account's own history, newest first. */
export interface OwnHistoryPage {
  /** Every transaction on the page: one that is missing here counts as never made. Reading throws for a page with gaps. */
  entries: (Pick<TrackedTransaction, "id" | "status"> & Partial<Pick<TrackedTransaction, "blockTime" | "fee">>)[];
  /** Whether the page reaches back to before the transaction, by the chain's own clock or count: the phone's may be wrong. */
  reachesBack: boolean;
}

/** Sends payments and tells how they ended: what differs between the chain families. `payments.ts` does the rest. */
export interface Broadcaster {
  /** For the chains that have the same id on both networks. */
  network?: Network;
  /** Sends `signedTransaction` to a node. Throws a `Refusal`, or any other error when it may have been taken. */
  broadcast(transaction: TrackedTransaction): Promise<unknown>;
  /**
   * How a transaction has ended; undefined while that is open or cannot be read. "ask history": no block can take it any more
   * and no endpoint knows it, so the account's history decides. May broadcast again what the network has forgotten.
   */
  outcomeOf(transaction: TrackedTransaction): Promise<Outcome | "ask history" | undefined>;
  /**
   * A page, from 1, of the paying account's history; of its tokens, where the chain lists those apart and one was paid.
   * Required wherever `outcomeOf` may answer "ask history".
   */
  readHistory?(transaction: TrackedTransaction, page: number): Promise<OwnHistoryPage>;
  /** Called before the balances are read again. */
  onSettled?(transaction: TrackedTransaction, outcome: Outcome): void;
  /**
   * What has become of a lost payment. "open": a block may still take it. "over": it cannot arrive
   * any more. Never broadcasts. Without this function such a payment is forgotten.
   */
  outcomeOfLost?(transaction: TrackedTransaction): Promise<"arrived" | "open" | "over">;
  /** The next payment replaces the lost ones: only one of them can arrive. */
  isReplacing?: boolean;
  /** All of this is asked of a single node. Its word that a transaction has not arrived is checked with the account's history. */
  hasSingleNode?: boolean;
}

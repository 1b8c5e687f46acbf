import { staticDispatch } from "../access";
import { plainData } from "../plainData";
import type { HistoryQuery } from "./paging";
import type { TrackedTransaction } from "./state";

export const ADD_PENDING_REACTIVE_TRANSACTIONS = "ADD_PENDING_REACTIVE_TRANSACTIONS";
export const UPDATE_PENDING_REACTIVE_TRANSACTION = "UPDATE_PENDING_REACTIVE_TRANSACTION";
export const REMOVE_PENDING_REACTIVE_TRANSACTION = "REMOVE_PENDING_REACTIVE_TRANSACTION";
export const FETCH_REACTIVE_TRANSACTIONS = "FETCH_REACTIVE_TRANSACTIONS";
export const FETCH_REACTIVE_TRANSACTIONS_SUCCESS = "FETCH_REACTIVE_TRANSACTIONS_SUCCESS";
export const FETCH_REACTIVE_TRANSACTIONS_FAILED = "FETCH_REACTIVE_TRANSACTIONS_FAILED";
export const CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS = "CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS";
export const RESET_STATE_QUERY = "RESET_STATE_QUERY";

/** Names one list: a chain's coin, or one token on it. `wallet` is the EVM address, whatever the chain. */
export interface TrackedTransactionScope {
  wallet: string;
  chainId: number;
  tokenAddress?: string;
}

export const addPendingTransactionAction = (
  scope: TrackedTransactionScope,
  { transaction }: { transaction: TrackedTransaction },
) =>
  ({
    type: ADD_PENDING_REACTIVE_TRANSACTIONS,
    payload: { data: { ...scope, transaction: plainData(transaction) } },
  }) as const;

/** For the chain services: lists a transfer, before it is broadcast. */
export function addPendingTransaction(scope: TrackedTransactionScope, added: { transaction: TrackedTransaction }) {
  staticDispatch(addPendingTransactionAction(scope, added));
}

interface Outcome extends Pick<TrackedTransaction, "id" | "status"> {
  blockTime?: number;
  fee?: string;
}

export const updatePendingTransaction = (scope: TrackedTransactionScope, outcome: Outcome) =>
  ({ type: UPDATE_PENDING_REACTIVE_TRANSACTION, payload: { data: { ...scope, ...outcome } } }) as const;

export const removePendingTransaction = (scope: TrackedTransactionScope, removed: { id: string }) =>
  ({ type: REMOVE_PENDING_REACTIVE_TRANSACTION, payload: { data: { ...scope, ...removed } } }) as const;

/** Asks the workflows for a page of an EVM asset's history. */
export const fetchTransactions = (data: HistoryQuery) =>
  ({ type: FETCH_REACTIVE_TRANSACTIONS, payload: { data } }) as const;

interface LoadedPage {
  /** Newest first. */
  transactions: TrackedTransaction[];
  isFirstFetch: boolean;
  canLoadMore: boolean;
}

export const fetchTransactionsSuccess = (scope: TrackedTransactionScope, page: LoadedPage) =>
  ({
    type: FETCH_REACTIVE_TRANSACTIONS_SUCCESS,
    payload: { data: { ...scope, ...page, transactions: plainData(page.transactions) } },
  }) as const;

/** `errorAt` is the page that failed. Without its list it is one of the list that was asked for last. */
export const fetchTransactionsFailed = (data: { errorAt: number; list?: TrackedTransactionScope }) =>
  ({ type: FETCH_REACTIVE_TRANSACTIONS_FAILED, payload: { data } }) as const;

/** Asks the workflows what has become of a wallet's pending transfers. */
export const cleanAllPendingTransactions = (data: { wallet: string }) =>
  ({ type: CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS, payload: { data } }) as const;

/** Starts the paging of the histories again. */
export const resetStateQuery = () => ({ type: RESET_STATE_QUERY }) as const;

export type ReactiveTransactionAction = ReturnType<
  | typeof addPendingTransactionAction
  | typeof updatePendingTransaction
  | typeof removePendingTransaction
  | typeof fetchTransactions
  | typeof fetchTransactionsSuccess
  | typeof fetchTransactionsFailed
  | typeof resetStateQuery
>;

/*
 * Holds the messages between the screens, the workflows and the state of transfers between chains.
 * Three requests without a payload start the workflows, which answer with lists of transfers and
 * with two signals around the loading. The reducer listens to the answers and signals alone.
 */
import type { CrosschainTransfer } from "./state";

// Two of the requests say "CROSSCHAIN" in their texts, the third does not.
export const FETCH_ACTIVE_TRANSACTIONS = "FETCH_CROSSCHAIN_ACTIVE_TRANSACTIONS";
/**
 * The texts, not the constants' names, tell actions apart, so every one has to differ from the
 * rest.
 */
export const FETCH_HISTORICAL_TRANSACTIONS = "FETCH_CROSSCHAIN_HISTORICAL_TRANSACTIONS";
export const FETCH_TRANSACTIONS = "FETCH_TRANSACTIONS";
export const FETCH_ACTIVE_TRANSACTIONS_SUCCESS = "FETCH_ACTIVE_TRANSACTIONS_SUCCESS";
export const FETCH_HISTORICAL_TRANSACTIONS_SUCCESS = "FETCH_HISTORICAL_TRANSACTIONS_SUCCESS";
export const FETCH_TRANSACTIONS_SUCCESS = "FETCH_TRANSACTIONS_SUCCESS";
export const FETCHING_TRANSACTIONS = "FETCHING_TRANSACTIONS";
export const DONE_FETCHING_TRANSACTIONS = "DONE_FETCHING_TRANSACTIONS";

// These three ask the workflows.
export const fetchActiveTransactions = () => ({ type: FETCH_ACTIVE_TRANSACTIONS }) as const;
export const fetchHistorcialTransactions = () => ({ type: FETCH_HISTORICAL_TRANSACTIONS }) as const;
export const fetchTransactions = () => ({ type: FETCH_TRANSACTIONS }) as const;

/**
 * Carries the whole list, which replaces the one held before; the same goes for the other two
 * answers.
 */
export const fetchActiveTransactionsSuccess = (data: CrosschainTransfer[]) =>
  ({ type: FETCH_ACTIVE_TRANSACTIONS_SUCCESS, payload: { data } }) as const;

export const fetchHistoricalTransactionsSuccess = (data: CrosschainTransfer[]) =>
  ({ type: FETCH_HISTORICAL_TRANSACTIONS_SUCCESS, payload: { data } }) as const;

/** What the cross-chain tab shows. */
export const fetchTransactionsSuccess = (data: CrosschainTransfer[]) =>
  ({ type: FETCH_TRANSACTIONS_SUCCESS, payload: { data } }) as const;

/**
 * Sent before the service is asked, and matched by the signal below once the last page has been
 * shown.
 */
export const fetchingTransactions = () => ({ type: FETCHING_TRANSACTIONS }) as const;
export const doneFetchingTransactions = () => ({ type: DONE_FETCHING_TRANSACTIONS }) as const;

/**
 * The three requests are absent because the reducer has no case for them.
 */
export type EvmCrosschainAction = ReturnType<
  | typeof fetchActiveTransactionsSuccess
  | typeof fetchHistoricalTransactionsSuccess
  | typeof fetchTransactionsSuccess
  | typeof fetchingTransactions
  | typeof doneFetchingTransactions
>;

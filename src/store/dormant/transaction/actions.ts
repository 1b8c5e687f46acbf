/*
 * Defines the messages for paging through a wallet's history, one trio for a chain and one for a
 * token contract. A request carries its query, and the workflow sends that query back with either
 * the page or the failure. The reducer needs it there to know which page was answered and whether
 * more can follow.
 */
import { plainData } from "../../plainData";
import type { resetStateQuery } from "../../reactiveTransaction/actions";
import type { HistoryQuery } from "../../reactiveTransaction/paging";
import type { ExplorerEntry } from "./state";

export const FETCH_TRANSACTION_CHAIN = "FETCH_TRANSACTION_CHAIN";
export const FETCH_TRANSACTION_CHAIN_SUCCESS = "FETCH_TRANSACTION_CHAIN_SUCCESS";
export const FETCH_TRANSACTION_CHAIN_FAIL = "FETCH_TRANSACTION_CHAIN_FAIL";
export const FETCH_TRANSACTION_CONTRACT = "FETCH_TRANSACTION_CONTRACT";
export const FETCH_TRANSACTION_CONTRACT_SUCCESS = "FETCH_TRANSACTION_CONTRACT_SUCCESS";
export const FETCH_TRANSACTION_CONTRACT_FAIL = "FETCH_TRANSACTION_CONTRACT_FAIL";

// The payloads carry the query under its own name, beside `data`.

/** A page's query once it has been answered. */
type AnsweredQuery = HistoryQuery & { canLoadMore?: boolean };

export const fetchTransactionChain = (query: HistoryQuery) =>
  ({ type: FETCH_TRANSACTION_CHAIN, payload: { query } }) as const;

/**
 * The hashes give the order and the record gives the entries, so both must use the same keys. The
 * address and the chain id say where the page is filed.
 */
export const fetchTransactionChainSuccess = (
  address: string,
  chainId: number,
  hashs: string[],
  detail: Record<string, ExplorerEntry>,
  query: AnsweredQuery,
) =>
  ({
    type: FETCH_TRANSACTION_CHAIN_SUCCESS,
    payload: { data: { address, chainId, hashs, detail: plainData(detail) }, query },
  }) as const;

/**
 * The query's page number is what the state remembers as failed.
 */
export const fetchTransactionChainFail = (query: HistoryQuery) =>
  ({ type: FETCH_TRANSACTION_CHAIN_FAIL, payload: { query } }) as const;

export const fetchTransactionContract = (query: HistoryQuery) =>
  ({ type: FETCH_TRANSACTION_CONTRACT, payload: { query } }) as const;

/**
 * Differs from the chain's answer in its key: the contract address takes the place of the chain
 * id.
 */
export const fetchTransactionContractSuccess = (
  address: string,
  contractAddress: string,
  hashs: string[],
  detail: Record<string, ExplorerEntry>,
  query: AnsweredQuery,
) =>
  ({
    type: FETCH_TRANSACTION_CONTRACT_SUCCESS,
    payload: { data: { address, contractAddress, hashs, detail: plainData(detail) }, query },
  }) as const;

export const fetchTransactionContractFail = (query: HistoryQuery) =>
  ({ type: FETCH_TRANSACTION_CONTRACT_FAIL, payload: { query } }) as const;

/**
 * The reset comes from another slice's actions and is listed because this reducer answers it too;
 * a type import suffices for that.
 */
export type TransactionAction = ReturnType<
  | typeof fetchTransactionChain
  | typeof fetchTransactionChainSuccess
  | typeof fetchTransactionChainFail
  | typeof fetchTransactionContract
  | typeof fetchTransactionContractSuccess
  | typeof fetchTransactionContractFail
  | typeof resetStateQuery
>;

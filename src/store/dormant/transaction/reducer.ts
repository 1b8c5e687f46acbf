/*
 * Keeps a wallet's history as ordered hashes, with the entries in two separate records for chains
 * and tokens. A request sets the loading flag, and the answer or the failure clears it. Both kinds
 * of answer go through one merge, which files the hashes and updates the paging state, after which
 * the entries are added to their own record.
 */
import { RESET_STATE_QUERY } from "../../reactiveTransaction/actions";
import { FIRST_PAGE } from "../../reactiveTransaction/paging";
import {
  FETCH_TRANSACTION_CHAIN,
  FETCH_TRANSACTION_CHAIN_FAIL,
  FETCH_TRANSACTION_CHAIN_SUCCESS,
  FETCH_TRANSACTION_CONTRACT,
  FETCH_TRANSACTION_CONTRACT_FAIL,
  FETCH_TRANSACTION_CONTRACT_SUCCESS,
  type TransactionAction,
} from "./actions";
import { initialState, type TransactionState } from "./state";

/**
 * Picks the successful answers, the actions whose payload has data.
 */
type PageAction = Extract<TransactionAction, { payload: { data: object } }>;

function mergePage(state: TransactionState, key: string | number, { payload }: PageAction): TransactionState {
  const { data, query } = payload;
  const lists = state.indexing[data.address];
  const known = lists?.[key] ?? [];
  // The first page is a refresh and goes before the known hashes, later pages go after them. The
  // Set below keeps the first occurrence: d, c before c, b, a becomes d, c, b, a.
  const hashes = query.page === FIRST_PAGE ? [...data.hashs, ...known] : [...known, ...data.hashs];
  // An error is cleared only by the page that failed: after a failure of page 3, a good page 2
  // leaves it at 3.
  const { pageError } = state.stateQuery;
  return {
    ...state,
    indexing: { ...state.indexing, [data.address]: { ...lists, [key]: [...new Set(hashes)] } },
    stateQuery: {
      loading: false,
      canLoadMore: query.canLoadMore ?? false,
      pageError: pageError === query.page ? undefined : pageError,
    },
  };
}

export function transactionReducer(state = initialState, action: TransactionAction): TransactionState {
  switch (action.type) {
    case FETCH_TRANSACTION_CHAIN:
    case FETCH_TRANSACTION_CONTRACT:
      return { ...state, stateQuery: { ...state.stateQuery, loading: true } };
    case FETCH_TRANSACTION_CHAIN_SUCCESS: {
      const { chainId, detail } = action.payload.data;
      return {
        ...mergePage(state, chainId, action),
        detailTransaction: { ...state.detailTransaction, ...detail },
      };
    }
    case FETCH_TRANSACTION_CONTRACT_SUCCESS: {
      const { contractAddress, detail } = action.payload.data;
      return {
        ...mergePage(state, contractAddress, action),
        detailTokenTransaction: { ...state.detailTokenTransaction, ...detail },
      };
    }
    case FETCH_TRANSACTION_CHAIN_FAIL:
    case FETCH_TRANSACTION_CONTRACT_FAIL:
      return { ...state, stateQuery: { ...state.stateQuery, loading: false, pageError: action.payload.query.page } };
    case RESET_STATE_QUERY:
      // Hashes and entries stay; only the paging state starts over.
      return { ...state, stateQuery: initialState.stateQuery };
    default:
      return state;
  }
}

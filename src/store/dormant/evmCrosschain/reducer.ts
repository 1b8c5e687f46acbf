/*
 * Stores what the workflow answers: each list replaces its predecessor as a whole, and two signals
 * switch the loading flag.
 */
import {
  DONE_FETCHING_TRANSACTIONS,
  type EvmCrosschainAction,
  FETCH_ACTIVE_TRANSACTIONS_SUCCESS,
  FETCH_HISTORICAL_TRANSACTIONS_SUCCESS,
  FETCH_TRANSACTIONS_SUCCESS,
  FETCHING_TRANSACTIONS,
} from "./actions";
import { type EvmCrosschainState, initialState } from "./state";

export function evmCrosschainReducer(state = initialState, action: EvmCrosschainAction): EvmCrosschainState {
  switch (action.type) {
    case FETCH_ACTIVE_TRANSACTIONS_SUCCESS:
      return { ...state, activeTransactions: action.payload.data };
    case FETCH_HISTORICAL_TRANSACTIONS_SUCCESS:
      return { ...state, historicalTransactions: action.payload.data };
    case FETCH_TRANSACTIONS_SUCCESS:
      // Arrives repeatedly while a long list grows, each time as a longer prefix of the same list,
      // so replacing it needs no merging.
      return { ...state, combinedTransactions: action.payload.data };
    case FETCHING_TRANSACTIONS:
      return { ...state, loading: true };
    case DONE_FETCHING_TRANSACTIONS:
      return { ...state, loading: false };
    default:
      return state;
  }
}

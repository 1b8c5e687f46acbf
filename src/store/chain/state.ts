import type { ChainBalance } from "~/chains/catalogue/types";
import { RESTORE_WALLET } from "../auth/actions";
import { SET_NETWORK_IN_APP } from "../config/actions";
import {
  type ChainAction,
  type ChainWithBalance,
  CLEAR_BALANCE_ALL_CHAIN,
  INIT_CHAINS_SUPPORT,
  UPDATE_BALANCE_ALL_CHAIN,
  UPDATE_BALANCE_CHAIN,
} from "./actions";

export interface ChainState {
  /** The chains of the current network. */
  chains: ChainWithBalance[];
  /** The main wallet's coins by chain id; a chain whose balance nobody has read has no entry. */
  balanceChains: Record<number, ChainBalance>;
}

export const initialState: ChainState = { chains: [], balanceChains: {} };

export function chainReducer(state = initialState, action: ChainAction): ChainState {
  switch (action.type) {
    case INIT_CHAINS_SUPPORT:
      return { ...state, chains: action.payload.data, balanceChains: {} };
    case UPDATE_BALANCE_ALL_CHAIN:
      return { ...state, balanceChains: { ...state.balanceChains, ...action.payload.data } };
    case UPDATE_BALANCE_CHAIN: {
      const { chainId, balance } = action.payload.data;
      return { ...state, balanceChains: { ...state.balanceChains, [chainId]: balance } };
    }
    case CLEAR_BALANCE_ALL_CHAIN:
      return { ...state, chains: state.chains.map(({ balance: _old, ...chain }) => chain), balanceChains: {} };
    case SET_NETWORK_IN_APP:
    case RESTORE_WALLET:
      return { ...state, chains: [] };
    default:
      return state;
  }
}

/*
 * Keeps the chain list, the balances read for it and the chains that are down. A new list starts
 * without balances, while `seen` only grows and outlives both a network switch and a wipe, because
 * newChains compares against it when the list is empty.
 */
import type { ChainBalance } from "~/chains/catalogue/types";
import { RESTORE_WALLET } from "../auth/actions";
import { SET_NETWORK_IN_APP } from "../config/actions";
import {
  CHAIN_UNREACHABLE,
  type ChainAction,
  CLEAR_BALANCE_ALL_CHAIN,
  INIT_CHAINS_SUPPORT,
  UPDATE_BALANCE_ALL_CHAIN,
  UPDATE_BALANCE_CHAIN,
} from "./actions";
import { type ChainState, initialState } from "./state";

/**
 * A balance that arrives also proves that its chain answers: reading 1 turns unreachable [1, 56]
 * into [56].
 */
const withBalances = (state: ChainState, read: Record<number, ChainBalance>): ChainState => ({
  ...state,
  balanceChains: { ...state.balanceChains, ...read },
  unreachable: state.unreachable.filter((chainId) => !read[chainId]),
});

const withSeen = ({ seen }: ChainState, chains: ChainState["chains"]) => [
  ...new Set([...seen, ...chains.map(({ chainId }) => chainId)]),
];

export function chainReducer(state = initialState, action: ChainAction): ChainState {
  switch (action.type) {
    case INIT_CHAINS_SUPPORT:
      return {
        chains: action.payload.data,
        balanceChains: {},
        unreachable: [],
        seen: withSeen(state, [...state.chains, ...action.payload.data]),
      };
    case UPDATE_BALANCE_ALL_CHAIN:
      return withBalances(state, action.payload.data);
    case UPDATE_BALANCE_CHAIN: {
      const { chainId, balance } = action.payload.data;
      return withBalances(state, { [chainId]: balance });
    }
    case CHAIN_UNREACHABLE:
      return { ...state, unreachable: [...new Set([...state.unreachable, action.payload.data.chainId])] };
    case CLEAR_BALANCE_ALL_CHAIN:
      return { ...state, chains: state.chains.map(({ balance: _old, ...chain }) => chain), balanceChains: {} };
    case SET_NETWORK_IN_APP:
    case RESTORE_WALLET:
      // The ids go into `seen` in the same step that drops the list; afterwards they could not be
      // recovered.
      return { ...state, chains: [], seen: withSeen(state, state.chains) };
    default:
      return state;
  }
}

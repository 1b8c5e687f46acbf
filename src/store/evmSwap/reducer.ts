/*
 * Remembers one swap pair, the latest to be saved; each new pair replaces the last.
 */
import { type EvmSwapAction, SAVE_RECENT_SWAP_PAIR } from "./actions";
import { type EvmSwapState, initialState } from "./state";

export function evmSwapReducer(state = initialState, action: EvmSwapAction): EvmSwapState {
  return action.type === SAVE_RECENT_SWAP_PAIR ? { ...state, recentSwapPair: action.payload.data } : state;
}

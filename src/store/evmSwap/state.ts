import type { CurrencyInfo } from "~/chains/catalogue/types";
import { type EvmSwapAction, SAVE_RECENT_SWAP_PAIR } from "./actions";

export interface SwapPair {
  from: CurrencyInfo;
  to: CurrencyInfo;
}

export interface EvmSwapState {
  recentSwapPair?: SwapPair;
}

export const initialState: EvmSwapState = { recentSwapPair: undefined };

export function evmSwapReducer(state = initialState, action: EvmSwapAction): EvmSwapState {
  return action.type === SAVE_RECENT_SWAP_PAIR ? { ...state, recentSwapPair: action.payload.data } : state;
}

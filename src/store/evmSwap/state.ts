/*
 * Describes the remembered swap pair, which is undefined until one has been saved.
 */
import type { CurrencyInfo } from "~/chains/catalogue/types";

export interface SwapPair {
  from: CurrencyInfo;
  to: CurrencyInfo;
}

export interface EvmSwapState {
  recentSwapPair?: SwapPair;
}

export const initialState: EvmSwapState = { recentSwapPair: undefined };

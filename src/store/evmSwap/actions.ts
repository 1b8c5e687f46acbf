import type { SwapPair } from "./state";

export const SAVE_RECENT_SWAP_PAIR = "SAVE_RECENT_SWAP_PAIR";

/** Once a swap has been mined. */
export const saveRecentSwapPair = (data: SwapPair) => ({ type: SAVE_RECENT_SWAP_PAIR, payload: { data } }) as const;

export type EvmSwapAction = ReturnType<typeof saveRecentSwapPair>;

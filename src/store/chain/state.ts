import type { ChainBalance } from "~/chains/catalogue/types";
import type { ChainWithBalance } from "./actions";

export interface ChainState {
  /** The chains of the current network. */
  chains: ChainWithBalance[];
  /** The main wallet's coins by chain id; without those whose balance has not been read yet. */
  balanceChains: Record<number, ChainBalance>;
  /** Ids of the chains that did not answer the last time. */
  unreachable: number[];
  /** The ids of all chains that this installation has ever listed, on either network. */
  seen: number[];
}

export const initialState: ChainState = { chains: [], balanceChains: {}, unreachable: [], seen: [] };

/*
 * Holds the chains of both networks in one fixed list and notes, for each wallet, on which chains
 * it has added tokens. The notes change only when the contractsV3 action adds a contract.
 */
import { ChainsMainetSupport, ChainsTestnetSupport } from "~/chains/catalogue/providers";
import type { ChainRecordV2 } from "~/chains/catalogue/types";
import { ADD_NEW_CONTRACT, type ContractsV3Action } from "../contractsV3/actions";

export interface ChainsV2State {
  listChain: ChainRecordV2[];
  /** By the wallet's EVM address: the chains of the tokens that it has added. */
  chainManagement: Record<string, { ids: number[] }>;
}

export const initialState: ChainsV2State = {
  listChain: [...ChainsMainetSupport, ...ChainsTestnetSupport],
  chainManagement: {},
};

export function chainsV2Reducer(state = initialState, action: ContractsV3Action): ChainsV2State {
  if (action.type !== ADD_NEW_CONTRACT) return state;
  const { contract, wallet } = action.payload;
  const ids = state.chainManagement[wallet.address]?.ids ?? [];
  // A second token on a known chain returns the same state object, so ids stay unique: [1] with 56
  // becomes [1, 56], with 1 it stays [1].
  if (ids.includes(contract.chainId)) return state;
  const chainManagement = { ...state.chainManagement, [wallet.address]: { ids: [...ids, contract.chainId] } };
  return { ...state, chainManagement };
}

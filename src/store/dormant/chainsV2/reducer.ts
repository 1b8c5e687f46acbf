/*
 * Notes for each wallet the chains of the tokens it has added. A chain already noted leaves the
 * state object itself unchanged, so two tokens on chain 56 give the ids [56].
 */
import { ADD_NEW_CONTRACT, type ContractsV3Action } from "../contractsV3/actions";
import { type ChainsV2State, initialState } from "./state";

export function chainsV2Reducer(state = initialState, action: ContractsV3Action): ChainsV2State {
  if (action.type !== ADD_NEW_CONTRACT) return state;
  const { contract, wallet } = action.payload;
  const ids = state.chainManagement[wallet.address]?.ids ?? [];
  if (ids.includes(contract.chainId)) return state;
  const chainManagement = { ...state.chainManagement, [wallet.address]: { ids: [...ids, contract.chainId] } };
  return { ...state, chainManagement };
}

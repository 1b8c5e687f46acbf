/*
 * Puts an added token's id at the end of the list and files its record under that id; a repeated
 * id is listed again, its record replaced.
 */
import { ADD_NEW_CONTRACT, type ContractsV3Action } from "./actions";
import { type ContractsV3State, initialState } from "./state";

export function contractsV3Reducer(state = initialState, action: ContractsV3Action): ContractsV3State {
  if (action.type !== ADD_NEW_CONTRACT) return state;
  const { contract } = action.payload;
  return {
    contractIds: [...state.contractIds, contract.id],
    contractDetail: { ...state.contractDetail, [contract.id]: contract },
  };
}

/*
 * Holds token records as a list of ids plus a lookup by id, filled from the catalogue and extended
 * by one action.
 */
import { WhiteListContractMainet, WhiteListContractTestnet } from "~/chains/catalogue/tokens";
import type { ContractRecordV3 } from "~/chains/catalogue/types";
import { ADD_NEW_CONTRACT, type ContractsV3Action } from "./actions";

export interface ContractsV3State {
  /**
   * Keeps the order: defaults first, mainnet before testnet, then additions as they come. Each id
   * has its record in `contractDetail`.
   */
  contractIds: string[];
  contractDetail: Record<string, ContractRecordV3>;
}

const defaults = [...WhiteListContractMainet, ...WhiteListContractTestnet];

/** The default tokens of both networks, whatever network the app runs on. */
export const initialState: ContractsV3State = {
  contractIds: defaults.map(({ id }) => id),
  contractDetail: Object.fromEntries(defaults.map((contract) => [contract.id, contract])),
};

export function contractsV3Reducer(state = initialState, action: ContractsV3Action): ContractsV3State {
  // Returning the same object tells subscribers that nothing has changed.
  if (action.type !== ADD_NEW_CONTRACT) return state;
  const { contract } = action.payload;
  return {
    contractIds: [...state.contractIds, contract.id],
    contractDetail: { ...state.contractDetail, [contract.id]: contract },
  };
}

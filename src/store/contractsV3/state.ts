import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { WhiteListContractMainet, WhiteListContractTestnet } from "~/chains/catalogue/tokens";
import type { ContractRecordV3 } from "~/chains/catalogue/types";
import type { WalletInfo } from "../wallet/state";

export interface ContractsV3State {
  contractIds: string[];
  contractDetail: Record<string, ContractRecordV3>;
}

const defaults = [...WhiteListContractMainet, ...WhiteListContractTestnet];

/** The default tokens of both networks, whatever network the app runs on. */
export const initialState: ContractsV3State = {
  contractIds: defaults.map(({ id }) => id),
  contractDetail: Object.fromEntries(defaults.map((contract) => [contract.id, contract])),
};

const slice = createSlice({
  name: "contracts_v3",
  initialState,
  reducers: {
    addNewContract(state, { payload }: PayloadAction<{ contract: ContractRecordV3; wallet: WalletInfo }>) {
      state.contractIds.push(payload.contract.id);
      state.contractDetail[payload.contract.id] = payload.contract;
    },
  },
});

/** The balances and the chains of the second generation take this action too. */
export const { addNewContract } = slice.actions;

export const contractsV3Reducer = slice.reducer;

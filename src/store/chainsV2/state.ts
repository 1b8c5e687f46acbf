import { createSlice } from "@reduxjs/toolkit";
import { ChainsMainetSupport, ChainsTestnetSupport } from "~/chains/catalogue/providers";
import type { ChainRecordV2 } from "~/chains/catalogue/types";
import { addNewContract } from "../contractsV3/state";

export interface ChainsV2State {
  listChain: ChainRecordV2[];
  /** By the wallet's EVM address: the chains of the tokens that it has added. */
  chainManagement: Record<string, { ids: number[] }>;
}

export const initialState: ChainsV2State = {
  listChain: [...ChainsMainetSupport, ...ChainsTestnetSupport],
  chainManagement: {},
};

const slice = createSlice({
  name: "chains_setting",
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder.addCase(addNewContract, (state, { payload: { contract, wallet } }) => {
      const ids = state.chainManagement[wallet.address]?.ids ?? [];
      if (!ids.includes(contract.chainId)) state.chainManagement[wallet.address] = { ids: [...ids, contract.chainId] };
    });
  },
});

export const chainsV2Reducer = slice.reducer;

import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { addNewContract } from "../contractsV3/state";
import type { WalletInfo } from "../wallet/state";

export interface AssetBalance {
  /** Decimal text in whole coins or tokens. */
  balance: string;
  symbol: string;
  chainId: number;
  /** The asset's price id. */
  id: string;
  isNative: boolean;
}

interface WalletAssets {
  ids: string[];
  details: Record<string, AssetBalance>;
}

export interface BalanceV2State {
  /** By the wallet's EVM address. */
  assest: Record<string, WalletAssets>;
  price: Record<string, never>;
}

export const initialState: BalanceV2State = { assest: {}, price: {} };

const addBalances = ({ ids, details }: WalletAssets = { ids: [], details: {} }, balances: AssetBalance[]) => ({
  ids: [...new Set([...ids, ...balances.map(({ id }) => id)])],
  details: { ...details, ...Object.fromEntries(balances.map((balance) => [balance.id, balance])) },
});

const slice = createSlice({
  name: "balance_assest",
  initialState,
  reducers: {
    updateAllBalanceAssest(
      { assest },
      { payload: { wallet, balance } }: PayloadAction<{ wallet: WalletInfo; balance: AssetBalance[] }>,
    ) {
      assest[wallet.address] = addBalances(assest[wallet.address], balance);
    },
    updateBalanceAssest(
      { assest },
      { payload: { wallet, balance } }: PayloadAction<{ wallet: WalletInfo; balance: AssetBalance }>,
    ) {
      assest[wallet.address] = addBalances(assest[wallet.address], [balance]);
    },
  },
  extraReducers: (builder) => {
    builder.addCase(addNewContract, ({ assest }, { payload: { contract, wallet } }) => {
      const { ids, details } = assest[wallet.address] ?? { ids: [], details: {} };
      assest[wallet.address] = { ids: [...ids, contract.id], details };
    });
  },
});

export const { updateAllBalanceAssest, updateBalanceAssest } = slice.actions;

export const balanceV2Reducer = slice.reducer;

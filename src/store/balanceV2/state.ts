import { ADD_NEW_CONTRACT, type ContractsV3Action } from "../contractsV3/actions";
import { type BalanceV2Action, UPDATE_ALL_BALANCE_ASSEST, UPDATE_BALANCE_ASSEST } from "./actions";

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

const addBalances = ({ ids, details }: WalletAssets, balances: AssetBalance[]): WalletAssets => ({
  ids: [...new Set([...ids, ...balances.map(({ id }) => id)])],
  details: { ...details, ...Object.fromEntries(balances.map((balance) => [balance.id, balance])) },
});

function changeWallet(old: WalletAssets, action: BalanceV2Action | ContractsV3Action): WalletAssets | undefined {
  switch (action.type) {
    case UPDATE_ALL_BALANCE_ASSEST:
      return addBalances(old, action.payload.balance);
    case UPDATE_BALANCE_ASSEST:
      return addBalances(old, [action.payload.balance]);
    case ADD_NEW_CONTRACT:
      return { ...old, ids: [...old.ids, action.payload.contract.id] };
  }
}

export function balanceV2Reducer(state = initialState, action: BalanceV2Action | ContractsV3Action): BalanceV2State {
  const address = action.payload?.wallet?.address;
  const changed = address && changeWallet(state.assest[address] ?? { ids: [], details: {} }, action);
  return changed ? { ...state, assest: { ...state.assest, [address]: changed } } : state;
}

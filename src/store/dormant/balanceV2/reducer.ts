/*
 * Keeps asset ids and balance details per wallet address. The reducer picks the wallet's entry, or
 * an empty one, and puts back what the helpers make of it.
 */
import { ADD_NEW_CONTRACT, type ContractsV3Action } from "../contractsV3/actions";
import { type BalanceV2Action, UPDATE_ALL_BALANCE_ASSEST, UPDATE_BALANCE_ASSEST } from "./actions";
import { type AssetBalance, type BalanceV2State, initialState, type WalletAssets } from "./state";

/**
 * The set keeps first positions: ids a, b plus balances b, c give a, b, c, while the details of b
 * are replaced.
 */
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
      // The id is listed before any balance is known, so `details` may lack it.
      return { ...old, ids: [...old.ids, action.payload.contract.id] };
  }
}

export function balanceV2Reducer(state = initialState, action: BalanceV2Action | ContractsV3Action): BalanceV2State {
  // Redux also sends actions without a payload, which must leave the state untouched.
  const address = action.payload?.wallet?.address;
  const changed = address && changeWallet(state.assest[address] ?? { ids: [], details: {} }, action);
  return changed ? { ...state, assest: { ...state.assest, [address]: changed } } : state;
}

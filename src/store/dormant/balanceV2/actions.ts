/*
 * Builds the two actions that carry a wallet's balances to the reducer, one with a list and one
 * with a single balance; the literal types let a switch on `type` narrow the payload.
 */
import type { WalletInfo } from "../../wallet/state";
import type { AssetBalance } from "./state";

export const UPDATE_ALL_BALANCE_ASSEST = "balance_assest/updateAllBalanceAssest";
export const UPDATE_BALANCE_ASSEST = "balance_assest/updateBalanceAssest";

export const updateAllBalanceAssest = (payload: { wallet: WalletInfo; balance: AssetBalance[] }) =>
  ({ type: UPDATE_ALL_BALANCE_ASSEST, payload }) as const;

export const updateBalanceAssest = (payload: { wallet: WalletInfo; balance: AssetBalance }) =>
  ({ type: UPDATE_BALANCE_ASSEST, payload }) as const;

export type BalanceV2Action = ReturnType<typeof updateAllBalanceAssest | typeof updateBalanceAssest>;

import type { AllowanceRecord } from "./state";

export const FETCH_ALLOWANCES = "FETCH_ALLOWANCES";
export const FETCH_ALLOWANCES_SUCCESS = "FETCH_ALLOWANCES_SUCCESS";
export const CLEAR_ALLOWANCE = "CLEAR_ALLOWANCE";

/** Asks the workflows for the main wallet's token approvals. */
export const fetchAllowances = () => ({ type: FETCH_ALLOWANCES }) as const;

/**
 * Comes once for each chain with findings, and once without any when all chains are done: that one also says whether one of
 * them could not be asked.
 */
export const fetchAllowancesSuccess = (wallet: string, allowances: AllowanceRecord[], hasFailed?: boolean) =>
  ({ type: FETCH_ALLOWANCES_SUCCESS, payload: { data: { wallet, allowances, hasFailed } } }) as const;

/** After an approval has been taken back. */
export const clearAllowance = (wallet: string, id: string) =>
  ({ type: CLEAR_ALLOWANCE, payload: { data: { wallet, id } } }) as const;

export type RevokeAction = ReturnType<typeof fetchAllowances | typeof fetchAllowancesSuccess | typeof clearAllowance>;

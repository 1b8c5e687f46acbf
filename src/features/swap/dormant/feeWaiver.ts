// For a year some accounts paid no swap fee. The year is over, and the accounts are no longer listed.

export const WAIVE_FEE_1_YEAR_GROUPS = ["kols"];
export const WAIVE_FEE_KOLS_ADDRSSES: readonly string[] = [];
export const END_FREE_SWAP_FEE_1_YEAR = Date.UTC(2023, 6, 5, 23, 59, 59);

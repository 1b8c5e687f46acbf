/** A token approval found on a chain. */
export interface AllowanceRecord {
  /** Chain id, "_" and the hash of the transaction that gave it. */
  id: string;
  symbol: string;
  /** In lower case, like the spender. */
  contract: string;
  spender: string;
  chainId: number;
  /** The raw amount as decimal text. */
  allowance: string;
  isUnlimited: boolean;
}

export interface RevokeState {
  fetchAllowancesLoading: boolean;
  /** The last search could not ask every chain. */
  hasFailed?: boolean;
  /** By the wallet's EVM address. */
  allowances: Record<string, AllowanceRecord[]>;
}

export const initialState: RevokeState = { fetchAllowancesLoading: false, allowances: {} };

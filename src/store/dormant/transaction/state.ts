/** An explorer's entry as it came, with the call decoded. */
export type ExplorerEntry = Record<string, unknown> & {
  hash: string;
  gasFee: string;
  extraInfo?: { method: string; args: unknown };
};

export interface TransactionState {
  /** Hashes by wallet address, then by chain id or token contract; newest first. */
  indexing: Record<string, Record<string, string[]>>;
  detailTransaction: Record<string, ExplorerEntry>;
  detailTokenTransaction: Record<string, ExplorerEntry>;
  stateQuery: { loading: boolean; canLoadMore: boolean; pageError?: number };
}

export const initialState: TransactionState = {
  indexing: {},
  detailTransaction: {},
  detailTokenTransaction: {},
  stateQuery: { loading: false, canLoadMore: true, pageError: undefined },
};

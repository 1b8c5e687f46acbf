/** A transfer as the cross-chain service returns it. */
export type CrosschainTransfer = Record<string, unknown>;

export interface EvmCrosschainState {
  activeTransactions: CrosschainTransfer[];
  historicalTransactions: CrosschainTransfer[];
  /** What the cross-chain tab shows. */
  combinedTransactions: CrosschainTransfer[];
  loading: boolean;
}

export const initialState: EvmCrosschainState = {
  activeTransactions: [],
  historicalTransactions: [],
  combinedTransactions: [],
  loading: false,
};

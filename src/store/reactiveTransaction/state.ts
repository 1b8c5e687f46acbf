import type { Network } from "~/chains/catalogue/types";

/** One transfer. Amounts are decimal texts in whole coins or tokens, times are milliseconds. */
export interface TrackedTransaction {
  /** The hash in the chain's own form. */
  id: string;
  from: string;
  to: string;
  value: string;
  /** In the chain's own coin; "0" until it is known. */
  fee: string;
  hashes: string[];
  createdTime: number;
  blockTime: number;
  chainId: number;
  /** While pending, on a chain whose id stands for another one on the other network. */
  network?: Network;
  status: "pending" | "successful" | "failed";
  /** Token transfers only. */
  contractInfo?: { address: string; symbol: string; name?: string; decimals?: number };
  /** While pending, in the form of the chain's family: offered again until the chain has decided. */
  signedTransaction?: string;
  /** What an explorer's entry called; its arguments are plain data. */
  extraInfo?: { method: string; args: unknown };
}

/** By the wallet's EVM address, then by `constructKey`. */
export type ByList<Entry> = Record<string, Record<string, Entry>>;

export interface ReactiveTransactionState {
  transactions: ByList<Record<string, TrackedTransaction>>;
  /** Settled and loaded transfers, newest first. An id may outlive its record: readers skip it. */
  transactionIds: ByList<string[]>;
  pendingTransactionIds: ByList<string[]>;
  /** One for all lists: it is about the one that was asked for last. */
  stateQuery: { errorAt: number | null; loading: boolean; canLoadMore: boolean };
  askedList?: string;
}

export const initialState: ReactiveTransactionState = {
  transactions: {},
  transactionIds: {},
  pendingTransactionIds: {},
  stateQuery: { errorAt: null, loading: false, canLoadMore: true },
};

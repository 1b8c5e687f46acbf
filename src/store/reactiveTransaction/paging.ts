import type { TrackedTransaction } from "./state";

/** The first page of every list; asking for it is a refresh. */
export const FIRST_PAGE = 1;

/** How many entries a page of a history has. */
export const LIMIT = 10;

/** The same, under the name that explorers have for it. */
export const OFFSET = LIMIT;

/** What to ask an explorer for. */
export interface HistoryQuery {
  page: number;
  offset: number;
  sort: "asc" | "desc";
  address: string;
  chainId: number;
  /** The token, where its history is wanted. */
  tokenAddress?: string;
  contractAddress?: string;
}

export interface HistoryPage {
  transactions: TrackedTransaction[];
  /** How many entries the explorer gave: some may be left out. */
  found: number;
}

/** To be filled in with the wallet's EVM address and the chain. */
export const BASE_QUERY: HistoryQuery = { page: FIRST_PAGE, offset: OFFSET, sort: "desc", address: "", chainId: 0 };

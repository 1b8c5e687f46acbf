// The app reads histories by `readHistory` of each chain family's service.

import type { TransferQuery as AdaQuery } from "~/chains/cardano/history";
import { readHistory as readPolkadotHistory } from "~/chains/polkadot/history";
import { nodes as solanaNodes } from "~/chains/solana/client";
import { readHistory as readSolanaHistory, type TransferPage } from "~/chains/solana/history";
import { nodes as tronNodes } from "~/chains/tron/client";
import { readRow, readTokenEntries } from "~/chains/tron/history";
import { attempt } from "~/platform/attempt";
import { evmHistoryApi } from "~/services/evmHistoryApi";
import { fetchTransactionVYNChainApi } from "~/services/gatewayApi";
import { readState } from "~/store/access";
import { BASE_QUERY, LIMIT } from "~/store/reactiveTransaction/paging";
import { polkadotItemOf, solanaItemOf, tronItemOf } from "~/store/reactiveTransaction/selectors";
import { VYNController } from "../controller";

/**
 * Tron histories are paged by a cursor and not by a number: the `fingerprint` of one `TronPage`
 * goes into the query for the next, and is left out for the first.
 */
interface TronQuery {
  limit?: number;
  /** Of the page before this one. */
  fingerprint?: string;
}

interface TronPage {
  transactions: ReturnType<typeof tronItemOf>[];
  /** "" on the last page. */
  fingerprint: string;
}

/**
 * One shared object stands for a missing address and for a failure alike. Callers must not change
 * it, or later empty answers would carry the change.
 */
const NO_TRON_PAGE: TronPage = { transactions: [], fingerprint: "" };

/**
 * Asked anew in each call, so that a switch of networks counts from the next read on.
 */
const network = () => readState().config.network;

/** The histories of all chains. Nothing here throws. */
export const transactionHistoryApi = {
  ...evmHistoryApi,
  fetchTransactionVYNChainApi,

  fetchTransactionSolanaChainApi: ({ account = "", offset = 0, limit = LIMIT }) =>
    attempt(async () => {
      // In the query `offset` is the size of a page, while the argument counts entries to skip.
      // With a limit of 20, an offset of 40 gives page 3; 50 gives page 3 as well, since a part of
      // a page is rounded down.
      const query = { ...BASE_QUERY, page: Math.floor(offset / limit) + 1, offset: limit };
      const { transactions } = await readSolanaHistory(solanaNodes[network()], account, query);
      return transactions.map(solanaItemOf);
    }, []),

  /** The connected wallet's transfers of a token. */
  fetchSplTransactionSolanaChainApi: async ({ contractAddress = "", ...query }): Promise<TransferPage> =>
    (await VYNController.getWalletSolanaController()?.getSplTransferHistory(contractAddress, query)) ?? {
      transactions: [],
      hasGap: false,
    },

  // An empty list also stands for a wallet without a Cardano service.
  fetchAdaTransactions: async (query: AdaQuery) =>
    (await VYNController.getWalletCardanoController()?.getAdaTransactions(query)) ?? [],

  fetchTransactionTronChainApi: (address: string, query: TronQuery): Promise<TronPage> =>
    attempt(async () => {
      // Without an address no node is asked.
      if (!address) return NO_TRON_PAGE;
      const { data, meta } = await tronNodes[network()].getTrxTransactionHistory(address, query);
      // `flatMap` lets a row yield no transfer or several, so the list's length may differ from
      // the limit. The end of the history shows only in the empty fingerprint.
      return { transactions: data.flatMap(readRow).map(tronItemOf), fingerprint: meta?.fingerprint ?? "" };
    }, NO_TRON_PAGE),

  fetchTRC20TransactionTronChainApi: (
    address: string,
    { contractAddress, ...query }: TronQuery & { contractAddress: string },
  ): Promise<TronPage> =>
    attempt(async () => {
      if (!address) return NO_TRON_PAGE;
      const client = tronNodes[network()];
      // `limit` and `fingerprint` pass through unchanged; only the token's address gets the name
      // that the node's query uses.
      const page = { ...query, contract_address: contractAddress };
      const { data, meta } = await client.getTRC20TransactionHistory(address, page);
      // The store's main address, and not the Tron `address` that the node is asked about. It is
      // "" while no wallet is connected.
      const wallet = readState().wallet.info?.address ?? "";
      const transfers = await readTokenEntries(client, contractAddress, wallet, data);
      return { transactions: transfers.map(tronItemOf), fingerprint: meta?.fingerprint ?? "" };
    }, NO_TRON_PAGE),

  /** `page` counts from 0. */
  fetchTransactionPolkadotChainApi: ({ address = "", page = 0, row = LIMIT }) =>
    attempt(async () => {
      if (!address) return [];
      // From counting by 0 to counting by 1: page 0 becomes 1. `offset` is the number of rows on a
      // page here, too.
      const query = { ...BASE_QUERY, page: page + 1, offset: row };
      return (await readPolkadotHistory(network(), address, query)).transactions.map(polkadotItemOf);
    }, []),
};

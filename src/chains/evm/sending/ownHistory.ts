import type { OwnHistoryPage, SentTransaction } from "~/payments/types";
import { type ExplorerTransaction, evmHistoryApi } from "~/services/evmHistoryApi";
import { commonFields, listOf, statusOf } from "../history";
import { nonceOf } from "./nonces";
import { TRANSFER } from "./receipt";

/** How many transactions a page has in the search for a nonce. Histories that are shown have `LIMIT`. */
const NONCE_SEARCH_PAGE = 100;

/** A page of all transactions of an account, to find one of them. Nonces tell whether the history reaches back to before it. */
export async function readOwnHistory(transaction: SentTransaction, page: number): Promise<OwnHistoryPage> {
  const { from: address, chainId } = transaction;
  const nonce = await nonceOf(transaction);
  const query = { address, chainId, page, offset: NONCE_SEARCH_PAGE, sort: "desc" } as const;
  const { data } = await evmHistoryApi.fetchTransactionHistoryChainApi(query);
  const entries = listOf(data?.result);
  const own = entries.filter(({ from }) => from.toLowerCase() === address.toLowerCase());
  const nonces = own.map((entry) => Number(entry.nonce));
  const isWhole = entries.length > 0 && entries.length < NONCE_SEARCH_PAGE;
  const listed = entries.find(({ hash }) => hash === transaction.id);
  const hasMoved = !listed?.input.startsWith(TRANSFER) || (await isTokenTransfer(chainId, listed));
  const endOf = (entry: ExplorerTransaction) => {
    const status = statusOf(entry) ?? "pending";
    return entry === listed && status === "successful" && !hasMoved ? "pending" : status;
  };
  return {
    entries: entries.map((entry) => ({ ...commonFields(chainId, entry), status: endOf(entry) })),
    // A full page of incoming ones alone may be newer.
    reachesBack: own.length ? nonces.every((known) => known < Number(nonce)) : isWhole,
    isReplaced: nonces.some((known) => known === nonce),
  };
}

/**
 * Some tokens return false where others revert: explorers call such a transaction successful, but list no transfer. A new
 * transfer may be missing, too.
 */
async function isTokenTransfer(chainId: number, { hash, from: address, to: contractAddress }: ExplorerTransaction) {
  const query = { address, chainId, contractAddress, page: 1, offset: NONCE_SEARCH_PAGE, sort: "desc" } as const;
  const { data } = await evmHistoryApi.fetchTransactionHistoryContractApi(query);
  return listOf(data?.result).some((transfer) => transfer.hash === hash);
}

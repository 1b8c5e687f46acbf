/*
 * Turns the transactions that the Cardano client lists for an address into the app's own history
 * entries, one page at a time. An entry that the store already holds as successful is reused, and
 * the others are built from the transaction and its inputs and outputs. `readTransfers` takes the
 * same path for code outside the store: it fills up the query from `BASE_QUERY` and reshapes the
 * entries. Nothing is written to the store here.
 */
import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { readState } from "~/store/access";
import { BASE_QUERY, FIRST_PAGE, type HistoryPage, type HistoryQuery, LIMIT } from "~/store/reactiveTransaction/paging";
import { cardanoItemOf, reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { CardanoClient } from "./client";
import { CARDANO_CONSTANTS } from "./constants";
import { getTxType } from "./values";

/** Each entry takes two requests. */
const MOST = 40;

const toAda = (lovelace: string) => formatBigNumber(lovelace, CARDANO_CONSTANTS.DECIMAL_PLACES_IN_ADA);

async function readEntry(client: CardanoClient, account: string, hash: string): Promise<TrackedTransaction> {
  const [transaction, moves] = await Promise.all([client.getAdaTransaction(hash), client.movesOf(hash)]);
  if (!transaction) throw new Error("Cardano has lost a transaction");
  const isOut = getTxType(account, moves) === "out";
  // An incoming transfer can have inputs from several addresses; the first one stands for the
  // sender, or an empty string when there is none.
  const from = isOut ? account : (moves.inputs[0]?.address ?? "");
  // The change is not always the last output.
  const to = (isOut && moves.outputs.find(({ address }) => address !== account)?.address) || account;
  // When no output goes to another address, `to` is the account itself. `from` and `to` are then
  // equal, and the value below becomes "0" whatever this finds.
  const paid = moves.outputs.find(({ address }) => address === to)?.amount;
  const lovelace = paid?.find(({ unit }) => unit === CARDANO_CONSTANTS.LOVELACE)?.quantity ?? "0";
  const time = transaction.block_time * 1000;
  return {
    id: hash,
    hashes: [hash],
    from,
    to,
    value: from === to ? "0" : toAda(lovelace),
    fee: toAda(transaction.fees),
    createdTime: time,
    blockTime: time,
    chainId: NonEVMChainId.ADA,
    status: "successful",
  };
}

/** A page of an address's history. Throws when the ledger does not answer. */
export async function readHistory(client: CardanoClient, account: string, query: HistoryQuery): Promise<HistoryPage> {
  const { page, offset, sort, address: wallet } = query;
  const known = reactiveTransactionSelector(readState(), wallet, NonEVMChainId.ADA);
  // A request for 100 entries is cut to 40, which costs at most 80 requests on top of this one.
  const rows = await client.transactionsOf(account, { count: Math.min(offset, MOST), page, order: sort });
  const transactions: TrackedTransaction[] = [];
  // One after the other: the service limits the requests per second.
  for (const { tx_hash: hash } of rows) {
    // A pending entry with the same hash does not count: it is read anew, so that its fee, time
    // and status come from the ledger.
    const settled = known.find(({ id, status }) => id === hash && status === "successful");
    transactions.push(settled ?? (await readEntry(client, account, hash)));
  }
  return { transactions, found: rows.length };
}

export interface TransferQuery {
  account: string;
  count?: number;
  page?: number;
  sort?: "asc" | "desc";
}

/** The same for any address, in the form that code outside the store expects. */
export async function readTransfers(
  client: CardanoClient,
  { account, count = LIMIT, page = FIRST_PAGE, sort = "asc" }: TransferQuery,
) {
  const { transactions } = await readHistory(client, account, { ...BASE_QUERY, offset: count, page, sort });
  return transactions.map(cardanoItemOf);
}

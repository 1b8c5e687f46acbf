import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { isSwapRouter } from "~/chains/catalogue/swapMarkets";
import { formatBigNumber } from "~/core/amounts";
import { type ExplorerTokenTransfer, type ExplorerTransaction, evmHistoryApi } from "~/services/evmHistoryApi";
import { readState } from "~/store/access";
import { knownTokens } from "~/store/dashboard/assetValues";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { loadTools } from "./loadTools";

const coinDecimals = (chainId: number) => NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.decimals;

export function commonFields(chainId: number, entry: ExplorerTransaction | ExplorerTokenTransfer) {
  const { hash, from, to, gasUsed, gasPrice, timeStamp } = entry;
  const time = Number(timeStamp) * 1000;
  const fee = formatBigNumber(BigInt(gasUsed) * BigInt(gasPrice), coinDecimals(chainId));
  return { id: hash, hashes: [hash], from, to, fee, createdTime: time, blockTime: time, chainId };
}

/** Undefined where explorers leave both fields empty, as some do. */
export function statusOf({ txreceipt_status, isError }: ExplorerTransaction) {
  if (txreceipt_status === "0" || isError === "1") return "failed";
  return txreceipt_status || isError ? "successful" : undefined;
}

/** Each market's contract has functions of its own. */
const swapWith = (to: string) => (isSwapRouter(to) ? { method: "swap", args: {} } : undefined);

async function fetchNativeTransactions(query: HistoryQuery): Promise<HistoryPage> {
  const [{ readCall }, { data }] = await Promise.all([
    loadTools(),
    evmHistoryApi.fetchTransactionHistoryChainApi(query),
  ]);
  const sent = readState().reactiveTransaction.transactions[query.address]?.[constructKey(query.chainId)] ?? {};
  const transactions = listOf(data?.result).map(
    (entry): TrackedTransaction => ({
      ...commonFields(query.chainId, entry),
      value: formatBigNumber(entry.value, coinDecimals(query.chainId)),
      // What this device has found out counts where the explorer says nothing.
      status: statusOf(entry) ?? sent[entry.hash]?.status ?? "successful",
      extraInfo: readCall(entry.input) ?? swapWith(entry.to),
    }),
  );
  return { transactions, found: transactions.length };
}

/** Explorers may lack a token's decimals or report 0, which would make the amount a million times too large. */
const decimalsOf = ({ tokenDecimal, contractAddress }: ExplorerTokenTransfer, chainId: number) =>
  knownTokens(readState().contract)[constructKey(chainId, contractAddress)]?.decimal ??
  (/^\d+$/.test(tokenDecimal) ? Number(tokenDecimal) : undefined);

/**
 * Address poisoning: anyone can add a transfer of 0 "from" this wallet to a token's history, to an address that looks
 * like an earlier receiver. Those that this device has not sent are left out.
 */
const isPlanted = ({ hash, value }: ExplorerTokenTransfer, own: Set<string>) => /^0*$/.test(value) && !own.has(hash);

async function fetchTokenTransactions(query: HistoryQuery): Promise<HistoryPage> {
  const { chainId, address: wallet, contractAddress = "" } = query;
  const { data } = await evmHistoryApi.fetchTransactionHistoryContractApi(query);
  const sent = readState().reactiveTransaction.transactions[wallet]?.[constructKey(chainId, contractAddress)] ?? {};
  const own = new Set(Object.keys(sent));
  const entries = listOf(data?.result);
  const transactions = entries.flatMap((entry): TrackedTransaction[] => {
    const { contractAddress: address, tokenName: name, tokenSymbol: symbol } = entry;
    const decimals = decimalsOf(entry, chainId);
    if (decimals === undefined || isPlanted(entry, own)) return [];
    return [
      {
        ...commonFields(chainId, entry),
        value: formatBigNumber(entry.value, decimals),
        status: "successful",
        contractInfo: { address, name, symbol, decimals },
        extraInfo: swapWith(entry.to),
      },
    ];
  });
  return { transactions, found: entries.length };
}

export function listOf<Entry>(result: Entry[] | string | undefined): Entry[] {
  if (!Array.isArray(result)) throw new Error(`The explorer does not tell: ${result}`);
  return result;
}

/**
 * A page of an account's history on a chain, of its coin or of one token. Throws when the explorer does not answer. Empty
 * where there is none: the list then has what this device has sent.
 */
export async function readHistory(query: HistoryQuery): Promise<HistoryPage> {
  if (!evmHistoryApi.knows(query.chainId)) return { transactions: [], found: 0 };
  return query.contractAddress ? fetchTokenTransactions(query) : fetchNativeTransactions(query);
}

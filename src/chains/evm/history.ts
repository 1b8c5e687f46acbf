import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { isSwapRouter } from "~/chains/catalogue/swapRouters";
import { formatBigNumber } from "~/core/amounts";
import {
  type ExplorerTokenTransfer,
  type ExplorerTransaction,
  transactionHistoryApi,
} from "~/services/transactionHistoryApi";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { HistoryQuery } from "~/store/transaction/paging";
import { loadTools } from "./loadTools";

const coinDecimals = (chainId: number) => NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.decimals;

function common(chainId: number, entry: ExplorerTransaction | ExplorerTokenTransfer) {
  const { hash, from, to, gasUsed, gasPrice, timeStamp } = entry;
  const time = Number(timeStamp) * 1000;
  const fee = formatBigNumber(BigInt(gasUsed) * BigInt(gasPrice), coinDecimals(chainId));
  return { id: hash, hashes: [hash], from, to, fee, createdTime: time, blockTime: time, chainId };
}

async function fetchNativeTransactions(query: HistoryQuery): Promise<TrackedTransaction[]> {
  const [{ readCall }, { data }] = await Promise.all([
    loadTools(),
    transactionHistoryApi.fetchTransactionHistoryChainApi(query),
  ]);
  return listOf(data?.result).map((entry) => ({
    ...common(query.chainId, entry),
    value: formatBigNumber(entry.value, coinDecimals(query.chainId)),
    // Some explorers leave both empty. A failure is only what a chain calls one.
    status: entry.txreceipt_status === "0" || entry.isError === "1" ? "failed" : "successful",
    extraInfo: readCall(entry.input),
  }));
}

async function fetchTokenTransactions(query: HistoryQuery): Promise<TrackedTransaction[]> {
  const { data } = await transactionHistoryApi.fetchTransactionHistoryContractApi(query);
  return listOf(data?.result).map((entry) => {
    const { contractAddress: address, tokenName: name, tokenSymbol: symbol } = entry;
    const decimals = Number(entry.tokenDecimal);
    return {
      ...common(query.chainId, entry),
      value: formatBigNumber(entry.value, decimals),
      status: "successful",
      contractInfo: { address, name, symbol, decimals },
      extraInfo: isSwapRouter(entry.to) ? { method: "swap", args: {} } : undefined,
    };
  });
}

function listOf<Entry>(result: Entry[] | string | undefined): Entry[] {
  if (!Array.isArray(result)) throw new Error(`The explorer does not tell: ${result}`);
  return result;
}

/** A page of an account's history on a chain, of its coin or of one token. Throws when the explorer does not tell. */
export const readHistory = (query: HistoryQuery) =>
  (query.contractAddress ? fetchTokenTransactions : fetchNativeTransactions)(query);

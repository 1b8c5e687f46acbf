/*
 * Asks the explorers for pages of history and turns their entries into what the state stores. Both
 * workflows follow the same steps: fetch, check the answer, add the fee and the decoded call to
 * each entry, then send the page with its query. A chain's calls are decoded from their input,
 * whereas a token's transfers are judged by their recipient. An answer that fails the check sends
 * the query back as failed.
 */
import { call, put, takeEvery } from "redux-saga/effects";
import { isSwapRouter } from "~/chains/catalogue/swapMarkets";
import { loadTools } from "~/chains/evm/loadTools";
import { formatBigNumber } from "~/core/amounts";
import { buildConfig } from "~/platform/config";
import { type ExplorerTokenTransfer, type ExplorerTransaction, evmHistoryApi } from "~/services/evmHistoryApi";
import {
  FETCH_TRANSACTION_CHAIN,
  FETCH_TRANSACTION_CONTRACT,
  type fetchTransactionChain,
  fetchTransactionChainFail,
  fetchTransactionChainSuccess,
  type fetchTransactionContract,
  fetchTransactionContractFail,
  fetchTransactionContractSuccess,
} from "./actions";
import type { ExplorerEntry } from "./state";

/**
 * Multiplied as big integers because the product can pass the range of exact numbers: 200,000 gas
 * at 50,000,000,000 is 10^16, above 2^53.
 */
const gasFeeOf = ({ gasUsed, gasPrice }: Pick<ExplorerTransaction, "gasUsed" | "gasPrice">) =>
  formatBigNumber(BigInt(gasUsed) * BigInt(gasPrice));

/** The page by hash, and the hashes in the explorer's order. */
const pageOf = (entries: ExplorerEntry[]) => ({
  hashes: entries.map(({ hash }) => hash),
  detail: Object.fromEntries(entries.map((entry) => [entry.hash, entry])),
});

/** An explorer that refuses, or that has nothing, answers another status than "1". */
const isAnswered = (ok: boolean, data?: { status?: string }) => ok && data?.status === "1";

/**
 * The result can also be a text, which counts as an empty page.
 */
const listOf = <Entry>(result: Entry[] | string | undefined) => (Array.isArray(result) ? result : []);

function* fetchChainPage({ payload: { query } }: ReturnType<typeof fetchTransactionChain>) {
  type Answer = Awaited<ReturnType<typeof evmHistoryApi.fetchTransactionHistoryChainApi>>;
  const { ok, data }: Answer = yield call(evmHistoryApi.fetchTransactionHistoryChainApi, query);
  if (!isAnswered(ok, data)) {
    yield put(fetchTransactionChainFail(query));
    return;
  }
  // Loaded after the check, so a refused page does not need the decoder.
  const { readCall }: Awaited<ReturnType<typeof loadTools>> = yield call(loadTools);
  const extraInfoOf = (input: string) => {
    const found = readCall(input);
    // A revocation is stored under the method "approve" with its other fields unchanged; a call
    // that cannot be recognised passes through as it is.
    return found?.method === "revoke" ? { ...found, method: "approve" } : found;
  };
  const { hashes, detail } = pageOf(
    listOf(data?.result).map((entry) => ({ ...entry, gasFee: gasFeeOf(entry), extraInfo: extraInfoOf(entry.input) })),
  );
  // There is no total to compare with, so any page with at least one hash allows another.
  const answered = { ...query, canLoadMore: hashes.length > 0 };
  yield put(fetchTransactionChainSuccess(query.address, query.chainId, hashes, detail, answered));
}

/** A swap and its fee share one hash: the fee is filed beside it. An empty setting matches no address. */
const feeReceiver = buildConfig.SWAP_FEE_RECEIVER.toLowerCase();
/**
 * Both sides are in lower case, since the same address may be written with mixed-case checksum
 * letters.
 */
const isSwapFee = ({ to }: ExplorerTokenTransfer) => feeReceiver !== "" && to.toLowerCase() === feeReceiver;

function* fetchContractPage({ payload: { query } }: ReturnType<typeof fetchTransactionContract>) {
  const { contractAddress, address } = query;
  if (!contractAddress) return;
  type Answer = Awaited<ReturnType<typeof evmHistoryApi.fetchTransactionHistoryContractApi>>;
  const { ok, data }: Answer = yield call(evmHistoryApi.fetchTransactionHistoryContractApi, query);
  if (!isAnswered(ok, data)) {
    yield put(fetchTransactionContractFail(query));
    return;
  }
  // Entries are keyed by hash, so a fee under the swap's own hash would overwrite it or be
  // overwritten. With the suffix, "0xab" and "0xab-swapFee" both survive here and in the reducer's
  // Set.
  const { hashes, detail } = pageOf(
    listOf(data?.result).map((entry) => ({
      ...entry,
      hash: isSwapFee(entry) ? `${entry.hash}-swapFee` : entry.hash,
      gasFee: gasFeeOf(entry),
      extraInfo: isSwapRouter(entry.to) ? { method: "swap", args: {} } : undefined,
    })),
  );
  const answered = { ...query, canLoadMore: hashes.length > 0 };
  yield put(fetchTransactionContractSuccess(address, contractAddress, hashes, detail, answered));
}

/** The history as the explorers tell it, entry by entry. */
export function* explorerWorkflow() {
  // Every request runs to its end, so several pages can be under way and may be answered in
  // another order.
  yield takeEvery(FETCH_TRANSACTION_CHAIN, fetchChainPage);
  yield takeEvery(FETCH_TRANSACTION_CONTRACT, fetchContractPage);
}

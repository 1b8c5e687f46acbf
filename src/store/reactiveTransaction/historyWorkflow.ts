import { call, fork, put, select, takeEvery, takeLatest } from "redux-saga/effects";
import { restorePayments } from "~/payments/submitAndFollow";
import { serviceOf } from "~/wallet/controller";
import { type PendingList, resumePayments } from "~/wallet/resumePayments";
import {
  CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS,
  type cleanAllPendingTransactions,
  FETCH_REACTIVE_TRANSACTIONS,
  type fetchTransactions,
  fetchTransactionsFailed,
  fetchTransactionsSuccess,
} from "./actions";
import { FIRST_PAGE, type HistoryPage, type HistoryQuery, LIMIT } from "./paging";
import { reactivePendingTransactionIdsByKey, reactiveTransactionSelector } from "./selectors";
import type { TrackedTransaction } from "./state";

const ATTEMPTS = 3;
/** How many entries are read at once when a page is not enough. */
const MANY = 200;

async function readHistory(query: HistoryQuery): Promise<HistoryPage> {
  const service = serviceOf(query.chainId);
  if (!service) throw new Error("This app has no service for the chain");
  return service.readHistory(query);
}

/** A page. The first one reaches back to what is known already, or else the list would keep a gap there. */
function* readPage(query: HistoryQuery) {
  const { address, chainId, contractAddress, page } = query;
  const read: HistoryPage = yield call(readHistory, query);
  const known: TrackedTransaction[] = yield select(reactiveTransactionSelector, address, chainId, contractAddress);
  const settled = new Set(known.flatMap(({ id, status }) => (status === "pending" ? [] : id)));
  const hasGap = page === FIRST_PAGE && settled.size > 0 && !read.transactions.some(({ id }) => settled.has(id));
  if (!hasGap || read.found < query.offset) return read;
  return (yield call(readHistory, { ...query, offset: MANY })) as HistoryPage;
}

/**
 * A page may contain nothing new: all its entries are left out or known already. The list would stop there though it
 * goes on, so the next pages are read at once.
 */
function* readOn(query: HistoryQuery) {
  const { address, chainId, contractAddress, page, offset } = query;
  let read: HistoryPage = yield call(readPage, query);
  const known: TrackedTransaction[] = yield select(reactiveTransactionSelector, address, chainId, contractAddress);
  const old = new Set(page === FIRST_PAGE ? [] : known.map(({ id }) => id));
  const next = Math.floor((page * offset) / MANY) + FIRST_PAGE;
  for (let large = next; large < next + 20; large++) {
    if (!read.found || read.transactions.some(({ id }) => !old.has(id))) break;
    read = yield call(readHistory, { ...query, offset: MANY, page: large });
  }
  return read;
}

function* fetchPage({ payload }: ReturnType<typeof fetchTransactions>) {
  const { address, chainId, tokenAddress, page = FIRST_PAGE, offset = LIMIT } = payload.data;
  const query: HistoryQuery = { address, chainId, contractAddress: tokenAddress, page, offset, sort: "desc" };
  const list = { wallet: address, chainId, tokenAddress };
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    try {
      const { transactions, found }: HistoryPage = yield call(readOn, query);
      const loaded = { transactions, isFirstFetch: page === FIRST_PAGE, canLoadMore: found > 0 };
      yield put(fetchTransactionsSuccess(list, loaded));
      return;
    } catch {
      // Explorers limit the requests per key; the next try uses another key.
    }
  }
  yield put(fetchTransactionsFailed({ errorAt: page, list }));
}

/** After a restart, and whenever the user changes to another wallet: goes on with its pending transfers. */
function* resumePending({ payload }: ReturnType<typeof cleanAllPendingTransactions>) {
  const { wallet } = payload.data;
  // The wallet is connected, so the stored state is loaded. Payments that it lacks are in the journal.
  yield call(restorePayments);
  const lists: PendingList[] = yield select(reactivePendingTransactionIdsByKey(wallet));
  for (const list of lists) yield fork(resumePayments, wallet, list);
}

export function* historyWorkflow() {
  yield takeEvery(FETCH_REACTIVE_TRANSACTIONS, fetchPage);
  yield takeLatest(CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS, resumePending);
}

/*
 * Fetches transfers between chains from the wallet's service and puts them into the state. Two
 * requests each fetch one list, while the third fetches both, stores them and then shows a
 * combined list in growing pages. Every run looks the service up anew and ends without an action
 * if it is not ready.
 */
import { all, call, delay, put, takeLatest } from "redux-saga/effects";
import { VYNController } from "~/wallet/controller";
import {
  doneFetchingTransactions,
  FETCH_ACTIVE_TRANSACTIONS,
  FETCH_HISTORICAL_TRANSACTIONS,
  FETCH_TRANSACTIONS,
  fetchActiveTransactionsSuccess,
  fetchHistoricalTransactionsSuccess,
  fetchingTransactions,
  fetchTransactionsSuccess,
} from "./actions";
import type { CrosschainTransfer } from "./state";

const PAGE = 5;
const PAUSE = 5000;
/**
 * Limits the historical transfers in the combined list; the state still receives the full history.
 */
const RECENT = 10;

/** What is under way comes first. */
export const constructCombinedTransactions = (active: CrosschainTransfer[], historical: CrosschainTransfer[]) => [
  ...active,
  ...historical,
];

/** The service for transfers between chains, once there is one that can answer. */
function readyController() {
  const controller = VYNController.getEvmCrosschainController();
  return controller?.isReady ? controller : undefined;
}

function* fetchActive() {
  const controller = readyController();
  if (!controller) return;
  // The pair passes the controller as `this`, which a bare method reference would lose.
  const active: CrosschainTransfer[] = yield call([controller, controller.getActiveTransactions]);
  yield put(fetchActiveTransactionsSuccess(active));
}

function* fetchHistorical() {
  const controller = readyController();
  if (!controller) return;
  const historical: CrosschainTransfer[] = yield call([controller, controller.getHistoricalTransactions]);
  yield put(fetchHistoricalTransactionsSuccess(historical));
}

/** A long list grows page by page, so that no screen has to draw it at once. */
function* fetchCombined() {
  const controller = readyController();
  if (!controller) return;
  yield put(fetchingTransactions());
  const active: CrosschainTransfer[] = yield call([controller, controller.getActiveTransactions]);
  const historical: CrosschainTransfer[] = yield call([controller, controller.getHistoricalTransactions]);
  yield all([put(fetchActiveTransactionsSuccess(active)), put(fetchHistoricalTransactionsSuccess(historical))]);
  const combined = constructCombinedTransactions(active, historical.slice(0, RECENT));
  // Six transfers give the prefixes 5 and 10, the latter cut to 6; 15 is no longer below 6 + 5, so
  // the loop ends. Ten give exactly two pages as well. A list of five or fewer, even an empty one,
  // goes out once without a pause.
  if (combined.length <= PAGE) yield put(fetchTransactionsSuccess(combined));
  else
    for (let shown = PAGE; shown < combined.length + PAGE; shown += PAGE) {
      yield put(fetchTransactionsSuccess(combined.slice(0, shown)));
      // The pause follows the last page too, so loading ends five seconds after it.
      yield delay(PAUSE);
    }
  yield put(doneFetchingTransactions());
}

export function* evmCrosschainSagas() {
  yield takeLatest(FETCH_ACTIVE_TRANSACTIONS, fetchActive);
  yield takeLatest(FETCH_HISTORICAL_TRANSACTIONS, fetchHistorical);
  // A new request cancels a list that is still growing, so pages of two runs never mix.
  yield takeLatest(FETCH_TRANSACTIONS, fetchCombined);
}

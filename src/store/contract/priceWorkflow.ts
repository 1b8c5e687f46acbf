import { call, delay, put, select, takeEvery, takeLatest } from "redux-saga/effects";
import { marketApi } from "~/services/marketApi";
import { paramQueryPriceAssetsSelector } from "../dashboard/selectors";
import { retryDelays } from "../retryDelays";
import {
  GET_PRICE_ALL_ASSEST,
  GET_PRICE_ASSEST,
  getPriceAllAssest,
  getPriceAllAssestSuccess,
  type getPriceAssest,
  getPriceAssestSuccess,
  INIT_SMART_CONTRACT_SUPPORT,
  type MarketTicker,
  type PriceRequest,
} from "./actions";

function* askAllPrices() {
  const request: PriceRequest = yield select(paramQueryPriceAssetsSelector);
  yield put(getPriceAllAssest(request));
}

/** Tells whether the market has answered. Otherwise, and where it has no prices, the known ones stay. */
function* fetchPrices({ type, payload }: ReturnType<typeof getPriceAllAssest | typeof getPriceAssest>) {
  const { data: request } = payload;
  const { ok, data }: Awaited<ReturnType<typeof marketApi.getPriceAssests>> = yield call(
    marketApi.getPriceAssests,
    request,
  );
  if (!ok || !Array.isArray(data?.tickers)) return false;
  const prices: Record<string, MarketTicker> = {};
  for (const ticker of data.tickers) prices[String(ticker.id).toLowerCase()] = ticker;
  const isAll = type === GET_PRICE_ALL_ASSEST;
  const answer = isAll ? getPriceAllAssestSuccess : getPriceAssestSuccess;
  // A market without any price at all has a bad day; a single token may be unknown to it.
  if (data.tickers.length || !isAll) yield put(answer(prices, request.currency, request.assets));
  return true;
}

/** Without prices a full wallet reads as an empty one, so the market is asked until it answers. */
function* fetchAllPrices(action: ReturnType<typeof getPriceAllAssest>) {
  for (const pause of retryDelays()) {
    const isAnswered: boolean = yield call(fetchPrices, action);
    if (isAnswered) return;
    yield delay(pause * 1000);
  }
}

/** Keeps the prices. The balances of coins and tokens come together, through the workflow of the chains. */
export function* priceWorkflow() {
  yield takeLatest(INIT_SMART_CONTRACT_SUPPORT, askAllPrices);
  yield takeLatest(GET_PRICE_ALL_ASSEST, fetchAllPrices);
  yield takeEvery(GET_PRICE_ASSEST, fetchPrices);
}

/*
 * Turns price requests into calls to the market and puts the tickers into the store. New default
 * tokens lead to a request for all assets, built from the state, which comes back through the same
 * watcher as one dispatched elsewhere.
 */
import { call, put, select, takeEvery, takeLatest } from "redux-saga/effects";
import { marketApi } from "~/services/marketApi";
import { paramQueryPriceAssetsSelector } from "../dashboard/selectors";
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

/** Without an answer the known prices stay. */
function* fetchPrices({ type, payload }: ReturnType<typeof getPriceAllAssest | typeof getPriceAssest>) {
  const { data: request } = payload;
  const { ok, data }: Awaited<ReturnType<typeof marketApi.getPriceAssests>> = yield call(
    marketApi.getPriceAssests,
    request,
  );
  // A failed call, a body without a list and an empty list all end the same way: nothing is
  // dispatched.
  const tickers = ok && Array.isArray(data?.tickers) ? data.tickers : [];
  if (!tickers.length) return;
  const prices: Record<string, MarketTicker> = {};
  // State keys are lower case, so "C60_t0xAB" is filed as "c60_t0xab".
  for (const ticker of tickers) prices[String(ticker.id).toLowerCase()] = ticker;
  const answer = type === GET_PRICE_ALL_ASSEST ? getPriceAllAssestSuccess : getPriceAssestSuccess;
  // The currency travels along because the reducer compares it with that of the known prices.
  yield put(answer(prices, request.currency));
}

/** Keeps the prices. The balances of coins and tokens come together, through the workflow of the chains. */
export function* priceWorkflow() {
  yield takeLatest(INIT_SMART_CONTRACT_SUPPORT, askAllPrices);
  // A newer request for everything replaces the one under way, whereas requests for single assets
  // run side by side.
  yield takeLatest(GET_PRICE_ALL_ASSEST, fetchPrices);
  yield takeEvery(GET_PRICE_ASSEST, fetchPrices);
}

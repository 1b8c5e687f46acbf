import { call, put, takeLatest } from "redux-saga/effects";
import { type ApiResponse, createApiCall } from "~/services/http";
import { FETCH_LIST_DAPP, fetchListDappSuccess } from "./actions";
import type { BrowserState } from "./state";

const askDapps = () => createApiCall().get<{ page_data?: BrowserState["dapps"] }>("/wallet-api/api/v1/app");

/** The dapps that the browser suggests: the maker's backend lists them. An answer without any leaves the browser the list that it had. */
function* fetchDapps() {
  const { ok, data }: ApiResponse<{ page_data?: BrowserState["dapps"] }> = yield call(askDapps);
  if (ok && Array.isArray(data?.page_data) && data.page_data.length > 0)
    yield put(fetchListDappSuccess(data.page_data));
}

export function* browserWorkflow() {
  yield takeLatest(FETCH_LIST_DAPP, fetchDapps);
}

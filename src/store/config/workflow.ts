import { call, put, takeLatest } from "redux-saga/effects";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { network } from "~/platform/network";
import { storeVersion } from "~/platform/storeVersion";
import { type ApiResponse, createApiCall } from "~/services/http";
import { FETCH_LIST_DAPP, fetchListDappSuccess } from "../browser/actions";
import type { BrowserState } from "../browser/state";
import { FETCH_AC, fetchAcSuccess } from "./actions";
import { DEFAULT_AC, DEFAULT_AC_HIDE, type FeatureFlags } from "./flags";

const askFlags = (version: string) =>
  createApiCall().get<{ data?: FeatureFlags }>(`${buildConfig.AC_API_URL}/config/${version}`);

const askDapps = () => createApiCall().get<{ page_data?: BrowserState["dapps"] }>("/wallet-api/api/v1/app");

/**
 * Which features the running version shows. On Android all of them. On iOS the backend decides, and one that cannot be
 * reached hides them all, until the App Store publishes this very version.
 */
export function* fetchFlags() {
  const key = OS.AppVersion;
  const keep = (flags: FeatureFlags) => put(fetchAcSuccess({ ...flags, key }));
  if (OS.IS_Android) {
    yield keep(DEFAULT_AC);
    return;
  }
  try {
    const connected: boolean | undefined = yield call(network.isConnected);
    if (connected === false) {
      yield keep(DEFAULT_AC_HIDE);
      return;
    }
    const answer: Awaited<ReturnType<typeof askFlags>> = yield call(askFlags, key);
    if (answer.status === 404) {
      yield keep(DEFAULT_AC);
      return;
    }
    const flags = answer.ok ? answer.data?.data : undefined;
    yield keep(flags ? { m: flags.m, s: flags.s, d: flags.d, p: flags.p } : DEFAULT_AC_HIDE);

    const published: string | null | undefined = yield call(storeVersion.published);
    if (published === undefined || published === key) yield keep(DEFAULT_AC);
  } catch {
    yield keep(DEFAULT_AC);
  }
}

/** An answer without dapps leaves the browser the list that it had. */
function* fetchDapps() {
  const { ok, data }: ApiResponse<{ page_data?: BrowserState["dapps"] }> = yield call(askDapps);
  if (ok && Array.isArray(data?.page_data) && data.page_data.length > 0)
    yield put(fetchListDappSuccess(data.page_data));
}

export function* configWorkflow() {
  yield takeLatest(FETCH_AC, fetchFlags);
  yield takeLatest(FETCH_LIST_DAPP, fetchDapps);
}

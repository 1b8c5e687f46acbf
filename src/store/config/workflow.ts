import { call, put, takeLatest } from "redux-saga/effects";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { network } from "~/platform/network";
import { storeVersion } from "~/platform/storeVersion";
import { createApiCall } from "~/services/http";
import { FETCH_AC, fetchAcSuccess } from "./actions";
import { DEFAULT_AC, DEFAULT_AC_HIDE, type FeatureFlags } from "./flags";

const askFlags = (version: string) =>
  createApiCall().get<{ data?: FeatureFlags }>(`${buildConfig.AC_API_URL}/config/${version}`);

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

export function* configWorkflow() {
  yield takeLatest(FETCH_AC, fetchFlags);
}

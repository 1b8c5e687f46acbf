import { all, call, delay, fork, put, select, takeEvery, takeLatest } from "redux-saga/effects";
import { readDecimal } from "~/core/amounts";
import { withReferralLogin } from "~/keys/withReferralLogin";
import type { ApiResponse } from "~/services/http";
import { pendingReferral } from "~/services/pendingReferral";
import type { Paged, ReferralApi } from "~/services/referralApi";
import { readState } from "../access";
import type { RootState } from "../types";
import { getListWallet, hasWallet, mainWallet } from "../wallet/selectors";
import type { WalletInfo } from "../wallet/state";
import {
  APPLY_REFERRAL,
  type applyReferral,
  applyReferralSuccess,
  FETCH_REFERRAL_CODE,
  FETCH_REFERRAL_INFO,
  fetchReferralCodeSuccess,
  fetchReferralInfoSuccess,
} from "./actions";
import type { ReferralInfo } from "./state";

type Answer<Method extends keyof ReferralApi> = Awaited<ReturnType<ReferralApi[Method]>>;

function* fetchReferralCode() {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (!wallet) return;
  let answer: Answer<"getReferralCode"> = yield call(withReferralLogin, wallet, (api) => api.getReferralCode());
  if (answer.status === 404) answer = yield call(withReferralLogin, wallet, (api) => api.createReferralCode());
  const code = answer.ok && answer.data?.code;
  if (code) yield put(fetchReferralCodeSuccess(wallet.address, code));
}

const plain = (amount?: string) => readDecimal(amount)?.toFixed();
const countOf = ({ ok, data }: ApiResponse<Paged<unknown>>) =>
  ok ? Number(data?.pagination?.total_record ?? 0) : undefined;

/** A figure whose request has failed keeps its earlier value; one that was never known stays unknown. */
function* fetchInfoOf(wallet: WalletInfo) {
  const ask = (question: (api: ReferralApi) => Promise<ApiResponse<unknown>>) =>
    call(withReferralLogin, wallet, question);
  const node: Answer<"getReferralInfo"> = yield ask((api) => api.getReferralInfo());
  if (node.status === 404) {
    yield put(fetchReferralInfoSuccess(wallet.address, false, "", "0", "0", "0", 4, false, [], 0, 0, []));
    return;
  }
  if (!node.ok || !node.data) return;

  const everybody = { get_total_count: true };
  const [reward, invitees, volume, summary]: [
    Answer<"getReward">,
    Answer<"getListInvitee">,
    Answer<"getSwapVolume">,
    Answer<"getRewardSummary">,
  ] = yield all([
    ask((api) => api.getReward()),
    ask((api) => api.getListInvitee({ ...everybody, levels: [1] })),
    ask((api) => api.getSwapVolume()),
    ask((api) => api.getRewardSummary({ ...everybody, invitee_levels: [1] })),
  ]);
  const earlier: Partial<ReferralInfo> = yield select(
    ({ referral }: RootState) => referral.general[wallet.address] ?? {},
  );
  const [total, completed] = [countOf(invitees), countOf(summary)];
  const areCounted = total !== undefined && completed !== undefined;
  const { parent = "", max_level, is_valid, invitees_count = [] } = node.data;
  yield put(
    fetchReferralInfoSuccess(
      wallet.address,
      true,
      parent,
      volume.ok ? (plain(volume.data?.volume) ?? "0") : earlier.swapVolume,
      reward.ok ? (plain(reward.data?.current_reward) ?? "0") : earlier.totalReward,
      reward.ok ? (plain(reward.data?.claimed_reward) ?? "0") : earlier.claimedReward,
      Number(max_level) || 4,
      Boolean(is_valid),
      {},
      areCounted ? Math.max(total - completed, 0) : earlier.invitedCount,
      areCounted ? completed : earlier.completedCount,
      invitees_count.map(Number),
    ),
  );
}

function* fetchReferralInfo() {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (wallet) yield call(fetchInfoOf, wallet);
}

/** In seconds: the pauses between tries when a friend's code cannot be applied for want of an answer. */
const PAUSES = [2, 5, 10, 20, 40];

/** Not by a service that is out of order, or too busy. */
const isDecided = ({ status = 500 }: ApiResponse<unknown>) => status < 500 && status !== 429;

/** Applies a friend's code to a wallet, also when another one is the main one by then. */
function* applyCodeTo(wallet: WalletInfo, code: string) {
  // Or it would be lost with the app, which may end while the code waits for its answer.
  yield call(pendingReferral.keep, code, wallet.address);
  const isListed = () => hasWallet(readState(), wallet.address);
  const ask = call(withReferralLogin, wallet, (api) => api.applyReferralCode(code));
  let answer: Answer<"applyReferralCode"> = yield ask;
  for (const pause of PAUSES) {
    if (isDecided(answer)) break;
    yield delay(pause * 1000);
    if (!isListed()) break;
    answer = yield ask;
  }
  // A first wallet without a PIN may yet be given up for another one, which the friend has invited just as well.
  const isOver = isDecided(answer) && readState().wallet.isSetupPincode;
  if (isOver || !isListed()) yield call(pendingReferral.forget, code, wallet.address);
  if (!isListed()) return;
  // The service may have heard an earlier try, and refuse the second: it knows.
  yield call(fetchInfoOf, wallet);
  if (answer.ok) yield put(applyReferralSuccess());
}

function* applyCode({ payload }: ReturnType<typeof applyReferral>) {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (wallet) yield call(applyCodeTo, wallet, payload.data.code);
}

/** Goes on with the code that waited when the app ended. One that came before there was a wallet is for the first. */
function* applyKeptCode() {
  const kept: Awaited<ReturnType<typeof pendingReferral.read>> = yield call(pendingReferral.read);
  const wallets: WalletInfo[] = yield select(getListWallet);
  if (!kept || !wallets.length) return;
  const owner = kept.wallet ? wallets.find(({ address }) => address === kept.wallet) : wallets[0];
  if (owner) yield call(applyCodeTo, owner, kept.code);
  else yield call(pendingReferral.forget, kept.code, kept.wallet);
}

export function* referralSagas() {
  yield takeLatest(FETCH_REFERRAL_CODE, fetchReferralCode);
  yield takeLatest(FETCH_REFERRAL_INFO, fetchReferralInfo);
  yield takeEvery(APPLY_REFERRAL, applyCode);
  yield fork(applyKeptCode);
}

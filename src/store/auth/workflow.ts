import { all, call, put, select, takeEvery, takeLatest } from "redux-saga/effects";
import { logIn } from "~/keys/login";
import { authApi } from "~/services/gatewayApi";
import { REFRESH_FCM_TOKEN, type refreshFcmToken } from "../config/actions";
import type { RootState } from "../types";
import { getListWallet, hasWallet, mainWallet } from "../wallet/selectors";
import type { WalletInfo } from "../wallet/state";
import {
  BIND_ALL_WALLET_FCM_TOKEN,
  BIND_FCM_TOKEN,
  bindNotification,
  FETCH_TOKEN_VYNSCAN,
  fetchTokenVYNScanSuccess,
  REGISTER_AIRDROP,
  type requestAirdrop,
  requestAirdropSuccess,
  UNBIND_ALL_FCM_TOKEN,
  UNBIND_FCM_TOKEN,
  type unBindAllFcmToken,
  unBindNotification,
} from "./actions";

type Token = Awaited<ReturnType<typeof logIn>>;

const pushToken = (state: RootState) => state.config.fcmToken;

function* logMainWalletIn() {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (!wallet?.address) return;
  const token: Token = yield call(logIn, wallet);
  if (token) yield put(fetchTokenVYNScanSuccess(token, wallet.address));
}

function* bind({ payload: { data } }: ReturnType<typeof bindNotification>) {
  const { wallet, fcm_token } = data;
  const token: Token = yield call(logIn, wallet);
  // The wallet was deleted meanwhile.
  const isHere: boolean = yield select(hasWallet, wallet.address);
  if (!token || !isHere) return;
  yield call(authApi.bindFcm_v2, { fcm_token }, token);
  yield put(fetchTokenVYNScanSuccess(token, wallet.address));
}

function* unbind({ payload: { data } }: ReturnType<typeof unBindNotification>) {
  const token: Token = yield call(logIn, data.wallet);
  if (token) yield call(authApi.unBindFcm_v2, { fcm_token: data.fcm_token }, token);
}

function* bindAll() {
  const token: string | undefined = yield select(pushToken);
  const wallets: WalletInfo[] = yield select(getListWallet);
  if (token) yield all(wallets.map((wallet) => put(bindNotification(token, wallet))));
}

function* unbindAll({ payload: { data } }: ReturnType<typeof unBindAllFcmToken>) {
  const token: string | undefined = yield select(pushToken);
  if (token) yield all(data.listWallet.map((wallet) => put(unBindNotification(token, wallet))));
}

/** The push service has given this device another token: every wallet moves to it. */
function* move({ payload: { data } }: ReturnType<typeof refreshFcmToken>) {
  // It also names the one that the app has just asked for. Taking that back would end all pushes.
  if (data.newFcmToken === data.oldFcmToken) return;
  const wallets: WalletInfo[] = yield select(getListWallet);
  for (const wallet of wallets) {
    yield put(bindNotification(data.newFcmToken, wallet));
    yield put(unBindNotification(data.oldFcmToken, wallet));
  }
}

type Claim = Parameters<typeof authApi.requestAirdrop>[0];

function* claimAirdrop({ payload }: ReturnType<typeof requestAirdrop<Claim>>) {
  const { ok }: Awaited<ReturnType<typeof authApi.requestAirdrop>> = yield call(authApi.requestAirdrop, payload.data);
  if (ok) yield put(requestAirdropSuccess(true));
}

export function* authWorkflow() {
  yield takeLatest(FETCH_TOKEN_VYNSCAN, logMainWalletIn);
  yield takeEvery(BIND_FCM_TOKEN, bind);
  yield takeEvery(UNBIND_FCM_TOKEN, unbind);
  yield takeLatest(BIND_ALL_WALLET_FCM_TOKEN, bindAll);
  yield takeLatest(UNBIND_ALL_FCM_TOKEN, unbindAll);
  yield takeLatest(REFRESH_FCM_TOKEN, move);
  yield takeLatest(REGISTER_AIRDROP, claimAirdrop);
}

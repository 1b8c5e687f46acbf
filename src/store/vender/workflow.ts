import { call, delay, put, takeEvery, takeLatest } from "redux-saga/effects";
import { notifications } from "~/platform/notifications";
import { storage } from "~/platform/storage";
import { MIXPANEL_BUY_ASSET_VENDER, MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { type Purchase, venderApi } from "~/services/venderApi";
import { getBalanceOnAllChain } from "../chain/actions";
import { getBalanceAllContract } from "../contract/actions";
import {
  FETCH_CRYPTO_SUPPORT_BY_VENDER,
  FETCH_DETAIL_TRANSACTION_VENDER,
  type fetchCryptoSupportByVender,
  fetchCryptoSupportByVenderSuccess,
  type fetchTransactionInfoVender,
} from "./actions";
import { purchaseKey } from "./purchaseKey";

const { MoonPay } = MIXPANEL_BUY_ASSET_VENDER;

/** A purchase in one of these states is neither a success nor a failure yet. */
const OPEN = ["pending", "waitingPayment", "waitingAuthorization"];

function* fetchCurrencies({ payload }: ReturnType<typeof fetchCryptoSupportByVender>) {
  const { vender } = payload.data;
  if (vender !== MoonPay) return;
  const { ok, data }: Awaited<ReturnType<typeof venderApi.fetchCurrencies>> = yield call(venderApi.fetchCurrencies);
  if (!ok || !Array.isArray(data) || !data.length) return;
  const ofType = (type: string) => data.filter((currency) => currency.type === type);
  yield put(fetchCryptoSupportByVenderSuccess({ id: vender, fiat: ofType("fiat"), crypto: ofType("crypto") }));
}

/** Purchases whose status is being read, so that each is read only once at a time. */
const followed = new Set<string>();

function* followPurchase({ payload }: ReturnType<typeof fetchTransactionInfoVender>) {
  const id = payload.data.transactionId;
  if (!id || followed.has(id)) return;
  followed.add(id);
  try {
    while (true) {
      const { ok, data }: Awaited<ReturnType<typeof venderApi.fetchPurchase>> = yield call(venderApi.fetchPurchase, id);
      // The note stays: the next time the app is opened, the status is read again.
      if (!ok || !data?.status) return;
      if (!OPEN.includes(data.status)) {
        yield call(finish, id, data);
        return;
      }
      yield delay(5000);
    }
  } finally {
    followed.delete(id);
  }
}

function* finish(id: string, purchase: Purchase) {
  // First of all, or a start in the middle would tell of it again.
  yield call(storage.set, purchaseKey(id), "");
  const outcome = purchase.status === "failed" ? "failed" : "success";
  notifications.show({
    title: "VYN-Wallet",
    body: `Transaction Moonpay excute ${outcome}`,
    data: { transactionId: id },
  });
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.BuyAssetCompleted, {
    vender: MoonPay,
    venderTransactionId: id,
    country: purchase.country,
    baseCurrency: purchase.baseCurrency?.name,
    baseCurrencyCode: purchase.baseCurrency?.code,
    baseCurrencyId: purchase.baseCurrencyId,
    currency: purchase.currency?.name,
    currencyCode: purchase.currency?.code,
    currencyId: purchase.currencyId,
    amount: purchase.baseCurrencyAmount,
    quoteAmount: purchase.quoteCurrencyAmount,
    feeAmount: purchase.feeAmount,
    extraFeeAmount: purchase.extraFeeAmount,
    networkFeeAmount: purchase.networkFeeAmount,
    purchaseWalletAddress: purchase.walletAddress,
  });
  yield put(getBalanceOnAllChain());
  yield put(getBalanceAllContract());
}

/** Coins that are bought with a card. */
export function* venderWorkflow() {
  yield takeLatest(FETCH_CRYPTO_SUPPORT_BY_VENDER, fetchCurrencies);
  yield takeEvery(FETCH_DETAIL_TRANSACTION_VENDER, followPurchase);
}

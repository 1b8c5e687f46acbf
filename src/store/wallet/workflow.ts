import { call, put, select, takeLatest } from "redux-saga/effects";
import type { Network } from "~/chains/catalogue/types";
import { keychainStorage } from "~/keys/storedSecrets";
import type { SensitiveWalletRecord } from "~/keys/walletRecord";
import type { RootState } from "../types";
import { MIGRATION_WALLET, SET_INFO_WALLET, SUCCESS_ADD_OTHER_WALLET, updateInfoWallet } from "./actions";
import type { WalletInfo } from "./state";

// The curves weigh more than the first screen needs.
const loadDerivation = () => import("~/keys/deriveAddresses");

const findWallet = ({ wallet }: RootState, address: string) =>
  [wallet.info, ...wallet.listWallet].find((known) => known?.address === address);

/** Derives the chain addresses that a wallet lacks. */
function* fillAddresses({ address }: WalletInfo) {
  const wallet: WalletInfo | undefined = yield select(findWallet, address);
  if (!wallet) return;
  const network: Network = yield select((state: RootState) => state.config.network);
  const { missingAddresses, deriveAddress }: Awaited<ReturnType<typeof loadDerivation>> = yield call(loadDerivation);
  const missing = missingAddresses(wallet, network);
  if (!missing.length) return;

  const record: SensitiveWalletRecord | undefined = yield call(keychainStorage.getWalletKeychain, address);
  if (!record) return;
  for (const field of missing) {
    const found: string = yield call(deriveAddress, field, record, network);
    // The wallet may have been renamed or deleted meanwhile: only the address goes into the record as it is now.
    const current: WalletInfo | undefined = yield select(findWallet, address);
    if (found && current) yield put(updateInfoWallet({ ...current, [field]: found }));
  }
}

/** The main wallet first. After a switch of the network each of the others has addresses of the other one, too. */
function* fillAllAddresses() {
  const { info, listWallet }: RootState["wallet"] = yield select((state: RootState) => state.wallet);
  if (info) yield call(fillAddresses, info);
  for (const wallet of listWallet) if (wallet.address !== info?.address) yield call(fillAddresses, wallet);
}

export function* walletWorkflow() {
  // A new wallet has no VYN address yet: it gets one at once.
  yield takeLatest([MIGRATION_WALLET, SET_INFO_WALLET, SUCCESS_ADD_OTHER_WALLET], fillAllAddresses);
}

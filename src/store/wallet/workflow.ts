import { call, put, select, takeLatest } from "redux-saga/effects";
import type { Network } from "~/chains/catalogue/types";
import { deriveAddress, missingAddresses } from "~/wallet/addresses";
import { keychainStorage } from "~/wallet/keychain";
import { completeSecrets, type SensitiveWalletRecord } from "~/wallet/keys";
import type { RootState } from "../types";
import { MIGRATION_WALLET, SET_INFO_WALLET, SUCCESS_ADD_OTHER_WALLET, updateInfoWallet } from "./actions";
import { getListWallet, mainWallet } from "./selectors";
import type { WalletInfo } from "./state";

type Secrets = Awaited<ReturnType<typeof completeSecrets>>;

/** Derives the chain addresses that the main wallet lacks. */
function* fillAddresses() {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (!wallet) return;
  const network: Network = yield select((state: RootState) => state.config.network);
  const missing = missingAddresses(wallet, network);
  if (!missing.length) return;

  const record: SensitiveWalletRecord | undefined = yield call(keychainStorage.getWalletKeychain, wallet.address);
  if (!record) return;
  const secrets: Secrets = yield call(completeSecrets, record);

  for (const field of missing) {
    const address: string = yield call(deriveAddress, field, secrets, network);
    // Renamed meanwhile, or deleted: only the new address goes into the record as it is now.
    const wallets: WalletInfo[] = yield select(getListWallet);
    const current = wallets.find((known) => known.address === wallet.address);
    if (address && current) yield put(updateInfoWallet({ ...current, [field]: address }));
  }
}

export function* walletWorkflow() {
  // A new wallet has no VYN address yet: it gets one at once.
  yield takeLatest([MIGRATION_WALLET, SET_INFO_WALLET, SUCCESS_ADD_OTHER_WALLET], fillAddresses);
}

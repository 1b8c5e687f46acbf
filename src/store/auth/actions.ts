import type { WalletInfo } from "../wallet/state";

export const FETCH_TOKEN_VYNSCAN = "FETCH_TOKEN_VYNSCAN";
export const FETCH_TOKEN_VYNSCAN_SUCCESS = "FETCH_TOKEN_VYNSCAN_SUCCESS";
export const FETCH_R7Q_TOKEN = "FETCH_R7Q_TOKEN";
export const FETCH_R7Q_TOKEN_SUCCESS = "FETCH_R7Q_TOKEN_SUCCESS";
export const SET_IS_APP_UNLOCKED = "SET_IS_APP_UNLOCKED";
export const REGISTER_AIRDROP = "REGISTER_AIRDROP";
export const REGISTER_AIRDROP_SUCCESS = "REGISTER_AIRDROP_SUCCESS";
export const BIND_FCM_TOKEN = "BIND_FCM_TOKEN";
export const UNBIND_FCM_TOKEN = "UNBIND_FCM_TOKEN";
export const BIND_ALL_WALLET_FCM_TOKEN = "BIND_ALL_WALLET_FCM_TOKEN";
export const UNBIND_ALL_FCM_TOKEN = "UNBIND_ALL_FCM_TOKEN";
export const UPDATE_FCM_TOKEN_APP = "UPDATE_FCM_TOKEN_APP";
export const RESTORE_WALLET = "RESTORE_WALLET";

/** Asks the workflows to log the main wallet in. */
export const fetchTokenVYNScan = () => ({ type: FETCH_TOKEN_VYNSCAN }) as const;

/** The token is filed under the wallet's EVM address, whatever the argument's name suggests. */
export const fetchTokenVYNScanSuccess = (token: string, addressVYN: string) =>
  ({ type: FETCH_TOKEN_VYNSCAN_SUCCESS, payload: { data: { token, addressVYN } } }) as const;

export const fetchR7QToken = () => ({ type: FETCH_R7Q_TOKEN }) as const;

export const setIsAppUnlocked = (data: boolean) => ({ type: SET_IS_APP_UNLOCKED, payload: { data } }) as const;

export const requestAirdropSuccess = (data: boolean) =>
  ({ type: REGISTER_AIRDROP_SUCCESS, payload: { data } }) as const;

export const bindNotification = (fcm_token: string, wallet: WalletInfo) =>
  ({ type: BIND_FCM_TOKEN, payload: { data: { fcm_token, wallet } } }) as const;

export const unBindNotification = (fcm_token: string, wallet: WalletInfo) =>
  ({ type: UNBIND_FCM_TOKEN, payload: { data: { fcm_token, wallet } } }) as const;

export const mappingAllFcmToken = () => ({ type: UPDATE_FCM_TOKEN_APP }) as const;

/** Back to a fresh installation: each slice keeps what belongs to the device or the app and drops what is the user's. */
export const resetWallet = () => ({ type: RESTORE_WALLET }) as const;

export type AuthAction = ReturnType<
  typeof fetchTokenVYNScanSuccess | typeof fetchR7QTokenSuccess | typeof setIsAppUnlocked | typeof requestAirdropSuccess
>;

// Agreed names that nothing in the app calls

export const fetchR7QTokenSuccess = (token: string, addressVYN: string) =>
  ({ type: FETCH_R7Q_TOKEN_SUCCESS, payload: { data: { token, addressVYN } } }) as const;

export const requestAirdrop = <Claim>(data: Claim) => ({ type: REGISTER_AIRDROP, payload: { data } }) as const;

export const bindAllFcmToken = () => ({ type: BIND_ALL_WALLET_FCM_TOKEN }) as const;

export const unBindAllFcmToken = (listWallet: WalletInfo[]) =>
  ({ type: UNBIND_ALL_FCM_TOKEN, payload: { data: { listWallet } } }) as const;

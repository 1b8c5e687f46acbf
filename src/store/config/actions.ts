import type { Network } from "~/chains/catalogue/types";
import type { Language } from "~/core/languages";
import type { resetWallet } from "../auth/actions";
import type { FeatureFlagRecord } from "./flags";
import type { Theme } from "./state";

export const SET_FIRST_USING_APP = "SET_FIRST_USING_APP";
export const SET_LANGUAGE_APP = "SET_LANGUAGE_APP";
export const SET_THEME_APP = "SET_THEME_APP";
export const SET_NETWORK_IN_APP = "SET_NETWORK_IN_APP";
export const SET_USE_THIRDVIEW = "SET_USE_THIRDVIEW";
export const SAVE_FCM_TOKEN = "SAVE_FCM_TOKEN";
export const REFRESH_FCM_TOKEN = "REFRESH_FCM_TOKEN";
export const INCREASE_NUMBER_NOTIFCATION = "INCREASE_NUMBER_NOTIFCATION";
export const DECREASE_NUMBER_NOTIFCATION = "DECREASE_NUMBER_NOTIFCATION";
export const SET_AVATAR_USER = "SET_AVATAR_USER";
export const SET_CURRENCY_APP = "SET_CURRENCY_APP";
export const UPDATE_LOGO_CRYPTO = "UPDATE_LOGO_CRYPTO";
export const FETCH_AC = "FETCH_AC";
export const FETCH_AC_SUCCESS = "FETCH_AC_SUCCESS";

/** The introduction is over and is not shown again. */
export const setFirstUsingAppAction = () => ({ type: SET_FIRST_USING_APP }) as const;

export const setLanguageAction = (language: Language) =>
  ({ type: SET_LANGUAGE_APP, payload: { data: { language } } }) as const;

export const setTheme = (theme: Theme) => ({ type: SET_THEME_APP, payload: { data: { theme } } }) as const;

/** The chain and contract slices empty their lists on this action too; the app restarts right after it. */
export const setNetworkAction = (network: Network) =>
  ({ type: SET_NETWORK_IN_APP, payload: { data: { network } } }) as const;

export const setUseThirdView = (useThirdView: boolean) =>
  ({ type: SET_USE_THIRDVIEW, payload: { data: { useThirdView } } }) as const;

export const saveFcmToken = (fcmToken: string) => ({ type: SAVE_FCM_TOKEN, payload: { data: { fcmToken } } }) as const;

/** The login workflow binds every wallet to the new token and releases the old one. */
export const refreshFcmToken = (newFcmToken: string, oldFcmToken: string) =>
  ({ type: REFRESH_FCM_TOKEN, payload: { data: { newFcmToken, oldFcmToken } } }) as const;

export const increaseNumberNotification = () => ({ type: INCREASE_NUMBER_NOTIFCATION }) as const;

export const decreaseNumberNotification = () => ({ type: DECREASE_NUMBER_NOTIFCATION }) as const;

export const setCurrencyApp = (currency: string) => ({ type: SET_CURRENCY_APP, payload: { currency } }) as const;

/** Logo addresses by lower-case price id. */
export const updateLogoCrypto = (data: Record<string, string>) =>
  ({ type: UPDATE_LOGO_CRYPTO, payload: { data } }) as const;

/** Asks the workflows for the feature flags of the running version. */
export const fetchAc = () => ({ type: FETCH_AC }) as const;

export const fetchAcSuccess = (data: Partial<FeatureFlagRecord> & Pick<FeatureFlagRecord, "key">) =>
  ({ type: FETCH_AC_SUCCESS, payload: { data } }) as const;

export type ConfigAction = ReturnType<
  | typeof setFirstUsingAppAction
  | typeof setLanguageAction
  | typeof setTheme
  | typeof setNetworkAction
  | typeof setUseThirdView
  | typeof saveFcmToken
  | typeof refreshFcmToken
  | typeof increaseNumberNotification
  | typeof decreaseNumberNotification
  | typeof setAvatar
  | typeof setCurrencyApp
  | typeof updateLogoCrypto
  | typeof fetchAcSuccess
  | typeof resetWallet
>;

// Agreed names that nothing in the app calls

/** `settingAccount` has the one that sets a wallet's avatar. */
export const setAvatar = (avatar: string) => ({ type: SET_AVATAR_USER, payload: { avatar } }) as const;

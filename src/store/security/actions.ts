import type { resetWallet } from "../auth/actions";

export const SET_APP_LOCK = "SET_APP_LOCK";
export const SET_TIME_LOCK = "SET_TIME_LOCK";
export const SET_BIOMETRIC_LOCK = "SET_BIOMETRIC_LOCK";
export const CHECK_DEVICE_SUPPORT_DEVICES_METRIC = "CHECK_DEVICE_SUPPORT_DEVICES_METRIC";
export const SET_SHOW_BALANCE = "SET_SHOW_BALANCE";

export const setAppLock = (data: boolean) => ({ type: SET_APP_LOCK, payload: { data } }) as const;

/** The delay between leaving the app and its lock, in milliseconds. */
export const setTimeLock = (data: number) => ({ type: SET_TIME_LOCK, payload: { data } }) as const;

export const setBiometricLock = (data: boolean) => ({ type: SET_BIOMETRIC_LOCK, payload: { data } }) as const;

export const checkDeviceSupportBiometric = (data: boolean) =>
  ({ type: CHECK_DEVICE_SUPPORT_DEVICES_METRIC, payload: { data } }) as const;

/** Turns the balances off when they are shown, and on when they are hidden. */
export const setShowBalance = () => ({ type: SET_SHOW_BALANCE }) as const;

export type SecurityAction = ReturnType<
  | typeof setAppLock
  | typeof setTimeLock
  | typeof setBiometricLock
  | typeof checkDeviceSupportBiometric
  | typeof setShowBalance
  | typeof resetWallet
>;

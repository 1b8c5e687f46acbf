import { TIMELOCK } from "./timelock";

export interface SecurityState {
  appLock: boolean;
  autoLock: number;
  biometric: boolean;
  deviceSupportBiometric: boolean;
  showBalance: boolean;
}

/** An entry in storage beside the setting, while biometrics open this app: "true", or nothing. */
export const BIOMETRIC_KEY = "biometric";

export const initialState: SecurityState = {
  appLock: true,
  autoLock: TIMELOCK.immediate,
  biometric: false,
  deviceSupportBiometric: false,
  showBalance: true,
};

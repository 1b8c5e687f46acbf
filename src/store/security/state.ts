export interface SecurityState {
  appLock: boolean;
  autoLock: number;
  biometric: boolean;
  deviceSupportBiometric: boolean;
  showBalance: boolean;
}

export const initialState: SecurityState = {
  appLock: true,
  autoLock: 0,
  biometric: false,
  deviceSupportBiometric: false,
  showBalance: true,
};

/*
 * Computes the next lock and display settings as a new object, so the old state stays intact. An
 * unknown action gives back the same object.
 */
import { RESTORE_WALLET } from "../auth/actions";
import {
  CHECK_DEVICE_SUPPORT_DEVICES_METRIC,
  SET_APP_LOCK,
  SET_BIOMETRIC_LOCK,
  SET_SHOW_BALANCE,
  SET_TIME_LOCK,
  type SecurityAction,
} from "./actions";
import { initialState, type SecurityState } from "./state";

export function securityReducer(state = initialState, action: SecurityAction): SecurityState {
  switch (action.type) {
    case SET_APP_LOCK:
      return { ...state, appLock: action.payload.data };
    case SET_TIME_LOCK:
      return { ...state, autoLock: action.payload.data };
    case SET_BIOMETRIC_LOCK:
      return { ...state, biometric: action.payload.data };
    case CHECK_DEVICE_SUPPORT_DEVICES_METRIC:
      return { ...state, deviceSupportBiometric: action.payload.data };
    case SET_SHOW_BALANCE:
      return { ...state, showBalance: !state.showBalance };
    case RESTORE_WALLET:
      // Biometric support belongs to the device, not to the wallet that is wiped, so it alone is
      // carried over the defaults.
      return { ...initialState, deviceSupportBiometric: state.deviceSupportBiometric };
    default:
      return state;
  }
}

/*
 * Holds the settings of the app itself, along with the feature flags per version and the logos
 * that have been fetched. Most actions carry a piece of state whose keys are the field names, so
 * it is spread in as it is; renaming a field means renaming it in the action too.
 */
import { RESTORE_WALLET } from "../auth/actions";
import {
  type ConfigAction,
  DECREASE_NUMBER_NOTIFCATION,
  FETCH_AC_SUCCESS,
  INCREASE_NUMBER_NOTIFCATION,
  REFRESH_FCM_TOKEN,
  SAVE_FCM_TOKEN,
  SET_AVATAR_USER,
  SET_CURRENCY_APP,
  SET_FIRST_USING_APP,
  SET_LANGUAGE_APP,
  SET_NETWORK_IN_APP,
  SET_THEME_APP,
  SET_USE_THIRDVIEW,
  UPDATE_LOGO_CRYPTO,
} from "./actions";
import type { FeatureFlagRecord } from "./flags";
import { type ConfigState, initialState } from "./state";

export function configReducer(state = initialState, action: ConfigAction): ConfigState {
  switch (action.type) {
    case SET_FIRST_USING_APP:
      return { ...state, firstUseApp: false };
    case SET_LANGUAGE_APP:
    case SET_THEME_APP:
    case SET_NETWORK_IN_APP:
    case SET_USE_THIRDVIEW:
    case SAVE_FCM_TOKEN:
      return { ...state, ...action.payload.data };
    case REFRESH_FCM_TOKEN:
      // Only the new token is stored; the old one is in the action for the login workflow.
      return { ...state, fcmToken: action.payload.data.newFcmToken };
    case INCREASE_NUMBER_NOTIFCATION:
      return { ...state, unreadCountNotification: state.unreadCountNotification + 1 };
    case DECREASE_NUMBER_NOTIFCATION:
      // Stops at 0, even if more notifications are taken off than were counted.
      return { ...state, unreadCountNotification: Math.max(0, state.unreadCountNotification - 1) };
    case SET_AVATAR_USER:
    case SET_CURRENCY_APP:
      return { ...state, ...action.payload };
    case UPDATE_LOGO_CRYPTO:
      return { ...state, logCrypto: { ...state.logCrypto, ...action.payload.data } };
    case FETCH_AC_SUCCESS: {
      const flags = action.payload.data;
      // Flags merge into the record of their own version: { key: "1", s: false } changes `s` there
      // and leaves its other flags and other versions alone.
      return { ...state, ac: { ...state.ac, [flags.key]: { ...state.ac[flags.key], ...flags } as FeatureFlagRecord } };
    }
    case RESTORE_WALLET: {
      // What is not named here returns to its initial value on a wipe, so a new field that should
      // survive has to be added to both lines.
      const { ac, logCrypto, fcmToken, language, theme, avatar } = state;
      return { ...initialState, ac, logCrypto, fcmToken, language, theme, avatar, firstUseApp: false };
    }
    default:
      return state;
  }
}

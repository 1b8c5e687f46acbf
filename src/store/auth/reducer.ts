import {
  type AuthAction,
  FETCH_R7Q_TOKEN_SUCCESS,
  FETCH_TOKEN_VYNSCAN_SUCCESS,
  REGISTER_AIRDROP_SUCCESS,
  SET_IS_APP_UNLOCKED,
} from "./actions";
import { type AuthState, initialState } from "./state";

export function authReducer(state = initialState, action: AuthAction): AuthState {
  switch (action.type) {
    case FETCH_TOKEN_VYNSCAN_SUCCESS: {
      const { token, addressVYN } = action.payload.data;
      return { ...state, tokenVYNScan: { ...state.tokenVYNScan, [addressVYN]: token } };
    }
    case FETCH_R7Q_TOKEN_SUCCESS: {
      const { token, addressVYN } = action.payload.data;
      return { ...state, r7qToken: { ...state.r7qToken, [addressVYN]: token } };
    }
    case REGISTER_AIRDROP_SUCCESS:
      return { ...state, isAirdroped: action.payload.data };
    case SET_IS_APP_UNLOCKED:
      return { ...state, isAppUnlocked: action.payload.data };
    default:
      return state;
  }
}

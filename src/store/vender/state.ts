import { FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS, type VenderAction } from "./actions";

/** An entry of the vendor's currency list, kept whole. */
type VenderCurrency = Record<string, unknown> & { code: string; type: string };

export interface VenderInfo {
  id: string;
  fiat: VenderCurrency[];
  crypto: VenderCurrency[];
}

export interface VenderState {
  /** The vendor that the app buys from. */
  default: string;
  info: Record<string, VenderInfo>;
}

export const initialState: VenderState = { default: "moonpay", info: {} };

export function venderReducer(state = initialState, action: VenderAction): VenderState {
  if (action.type !== FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS) return state;
  const { data } = action.payload;
  return { ...state, info: { ...state.info, [data.id]: data } };
}

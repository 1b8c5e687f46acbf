/*
 * Files each fetched currency list under its vendor's id and ignores every other action.
 */
import { FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS, type VenderAction } from "./actions";
import { initialState, type VenderState } from "./state";

export function venderReducer(state = initialState, action: VenderAction): VenderState {
  if (action.type !== FETCH_CRYPTO_SUPPORT_BY_VENDER_SUCCESS) return state;
  const { data } = action.payload;
  // A newer list replaces the vendor's earlier one whole; other vendors keep theirs.
  return { ...state, info: { ...state.info, [data.id]: data } };
}

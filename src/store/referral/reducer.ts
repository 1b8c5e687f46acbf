/*
 * Merges referral results into the entry of the wallet they name. Code and figures arrive
 * separately, so each result is spread over what that wallet already has.
 */
import { FETCH_REFERRAL_CODE_SUCCESS, FETCH_REFERRAL_INFO_SUCCESS, type ReferralAction } from "./actions";
import { initialState, type ReferralState } from "./state";

export function referralReducer(state = initialState, action: ReferralAction): ReferralState {
  switch (action.type) {
    case FETCH_REFERRAL_CODE_SUCCESS:
    case FETCH_REFERRAL_INFO_SUCCESS: {
      const { wallet, ...info } = action.payload.data;
      return { ...state, general: { ...state.general, [wallet]: { ...state.general[wallet], ...info } } };
    }
    default:
      return state;
  }
}

import { FETCH_REFERRAL_CODE_SUCCESS, FETCH_REFERRAL_INFO_SUCCESS, type ReferralAction } from "./actions";

export interface ReferralInfo {
  /** The wallet's own code. */
  referralCode: string;
  /** The wallet has applied someone's code. */
  nodeCreated: boolean;
  referrerAddress: string;
  /** Decimal texts. */
  swapVolume: string;
  totalReward: string;
  claimedReward: string;
  /** How many levels count. */
  maxDepth: number;
  isValid: boolean;
  /** Always empty. */
  referees: object;
  /** Invitees of the first level who have not completed, and who have. */
  invitedCount: number;
  completedCount: number;
  /** By level, the first level first. */
  invitees_count: number[];
}

export interface ReferralState {
  /** By the wallet's EVM address. Code and figures arrive separately, in either order. */
  general: Record<string, Partial<ReferralInfo>>;
}

export const initialState: ReferralState = { general: {} };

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

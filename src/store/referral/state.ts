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

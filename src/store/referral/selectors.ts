import { createAppSelector } from "../createAppSelector";
import type { RootState } from "../types";
import type { ReferralInfo } from "./state";

/** A row of the level view. */
export interface ReferralLevelEntry {
  level: number;
  invited: number;
  completed: number;
}

const infoOf = ({ referral }: RootState, wallet: string): Partial<ReferralInfo> | undefined => referral.general[wallet];

export const referralInfoSelector = createAppSelector([infoOf], (info) => info);

/** The wallet's own code, or "". */
export const referralCodeSelector = createAppSelector([infoOf], (info) => info?.referralCode || "");

/** The friends of the first level, whichever level is asked for: of the others only those who completed are counted. */
export const referralLevelSelector = createAppSelector(
  [infoOf, (_state: RootState, _wallet: string, level: number) => level],
  (info, level): ReferralLevelEntry => ({
    level,
    invited: info?.invitedCount ?? 0,
    completed: info?.completedCount ?? 0,
  }),
);

/** The main wallet's levels, the nearest first. */
export const referralLevelsSelector = createAppSelector(
  [(state: RootState) => infoOf(state, state.wallet.info?.address ?? "")],
  (info): ReferralLevelEntry[] => {
    if (!info) return [];
    const { invitedCount = 0, completedCount = 0, invitees_count = [], maxDepth = 1 } = info;
    const deeper = Array.from({ length: Math.max(maxDepth - 1, 0) }, (_, at) => ({
      level: at + 2,
      invited: 0,
      completed: invitees_count[at + 1] ?? 0,
    }));
    return [{ level: 1, invited: invitedCount, completed: completedCount }, ...deeper];
  },
);

/*
 * Defines the action types and creators through which referral data is asked for and delivered.
 * Requests carry no wallet, as they concern the main one; the two results that bring data name
 * theirs, and the reducer stores them under it. The as const on each creator keeps its type a
 * literal, which lets a switch on action.type narrow the payload.
 */
import type { ReferralInfo } from "./state";

/** What could not be found out is left open. */
type Info = Partial<ReferralInfo>;

export const FETCH_REFERRAL_CODE = "FETCH_REFERRAL_CODE";
export const FETCH_REFERRAL_CODE_SUCCESS = "FETCH_REFERRAL_CODE_SUCCESS";
export const FETCH_REFERRAL_INFO = "FETCH_REFERRAL_INFO";
export const FETCH_REFERRAL_INFO_SUCCESS = "FETCH_REFERRAL_INFO_SUCCESS";
export const APPLY_REFERRAL = "APPLY_REFERRAL";
export const APPLY_REFERRAL_SUCCESS = "APPLY_REFERRAL_SUCCESS";

/** Asks the workflows for the main wallet's own code. */
export const fetchReferralCode = () => ({ type: FETCH_REFERRAL_CODE }) as const;

/**
 * Naming the wallet keeps a late result with its owner, whichever wallet is the main one by then.
 */
export const fetchReferralCodeSuccess = (wallet: string, referralCode: string) =>
  ({ type: FETCH_REFERRAL_CODE_SUCCESS, payload: { data: { wallet, referralCode } } }) as const;

/** Asks the workflows for the main wallet's figures. */
export const fetchReferralInfo = () => ({ type: FETCH_REFERRAL_INFO }) as const;

/**
 * Arguments go by position, so a new one needs the same place here and in each call. One passed as
 * undefined still becomes a key of data.
 */
export const fetchReferralInfoSuccess = (
  wallet: string,
  nodeCreated: Info["nodeCreated"],
  referrerAddress: Info["referrerAddress"],
  swapVolume: Info["swapVolume"],
  totalReward: Info["totalReward"],
  claimedReward: Info["claimedReward"],
  maxDepth: Info["maxDepth"],
  isValid: Info["isValid"],
  referees: Info["referees"],
  invitedCount: Info["invitedCount"],
  completedCount: Info["completedCount"],
  invitees_count: Info["invitees_count"],
) =>
  ({
    type: FETCH_REFERRAL_INFO_SUCCESS,
    payload: {
      data: {
        wallet,
        nodeCreated,
        referrerAddress,
        swapVolume,
        totalReward,
        claimedReward,
        maxDepth,
        isValid,
        referees,
        invitedCount,
        completedCount,
        invitees_count,
      },
    },
  }) as const;

/** Asks the workflows to apply someone else's code to the main wallet. */
export const applyReferral = (code: string) => ({ type: APPLY_REFERRAL, payload: { data: { code } } }) as const;

export const applyReferralSuccess = () => ({ type: APPLY_REFERRAL_SUCCESS }) as const;

/**
 * Just the results that the reducer stores; other actions fall through to its default branch.
 */
export type ReferralAction = ReturnType<typeof fetchReferralCodeSuccess | typeof fetchReferralInfoSuccess>;

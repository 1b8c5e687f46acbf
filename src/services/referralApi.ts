import { exactJson } from "~/core/exactJson";
import { staticDispatch } from "~/store/access";
import { fetchR7QToken } from "~/store/auth/actions";
import { type ApiResponse, createClient, introduceApp, type RequestOptions } from "./http";

/** The maker's referral service. Its numbers come as texts: they have more digits than a JavaScript number keeps. */
export const apiReferral = createClient({
  timeout: 20_000,
  headers: { "Cache-Control": "no-cache" },
  readBody: exactJson,
});

/** A refused request may mean that the backend's second token has run out. The caller renews the login itself. */
function naviMonitor({ status }: ApiResponse<unknown>) {
  if (status !== 403) return;
  apiReferral.deleteHeader("token");
  staticDispatch(fetchR7QToken());
}
apiReferral.addMonitor(naviMonitor);

export function configApiReferral(token: string, baseURL: string) {
  introduceApp(apiReferral, baseURL);
  if (token) apiReferral.setHeader("token", token);
  else apiReferral.deleteHeader("token");
}

export interface Paged<Row> {
  pagination?: { total_record?: string };
  page_data?: Row[];
}

interface ReferralNode {
  /** The wallet that has invited this one. */
  parent?: string;
  max_level?: string;
  is_valid?: boolean;
  invitees_count?: string[];
}

export interface RewardHistoryEntry {
  id: string;
  /** "INITIAL_REWARD" for a friend who has come, "CLAIM" for a claim, anything else for a friend's swap. */
  type: string;
  reward: string;
  /** Seconds since 1970. */
  created_at: string;
}

/** The service's word that a reward may be claimed. What it has signed counts to the last digit. */
export interface ClaimTicket {
  amount: string;
  nonce: string;
  signature: string;
}

export interface ClaimHistoryEntry extends ClaimTicket {
  id: string;
  /** "pending" until it is settled. */
  status: string;
  created_at: string;
}

export interface Invitee {
  address: string;
  isValid: boolean;
}

type Query = Record<string, unknown>;

const at = (path: string) => `/referral/api/v1/3/${path}`;

/**
 * What a wallet can ask. The service knows it by its login alone, so each request names the one that it is for: whatever is
 * begun for a wallet never ends up with another one.
 */
export function referralApi(login: string) {
  const as: RequestOptions = { headers: { Authorization: `Bearer ${login}` } };
  const get = <Answer>(path: string, query?: Query) => apiReferral.get<Answer>(at(path), query, as);
  return {
    /** 404 when the wallet has none yet. */
    getReferralCode: () => get<{ code?: string }>("referral-code"),
    createReferralCode: () => apiReferral.post<{ code?: string }>(at("referral-code"), undefined, as),
    /** 404 when the wallet has not applied a code. */
    getReferralInfo: () => get<ReferralNode>("referral-node"),
    applyReferralCode: (ref_code: string) =>
      apiReferral.post<unknown>(at("referral-node"), ref_code ? { ref_code } : undefined, { ...as, typed: ref_code }),
    getClaimHistory: (query?: Query) => get<Paged<ClaimHistoryEntry>>("reward/claim", query),
    claim: () => apiReferral.post<Partial<ClaimTicket> & { error?: string }>(at("reward/claim"), undefined, as),
    getRewardHistory: (query: Query) =>
      get<Paged<RewardHistoryEntry>>("reward/history", { ...query, sort: "-created_at" }),
    getListInvitee: (query: Query) => get<Paged<Invitee>>("referral-node/invitee", query),
    getReward: () => get<{ current_reward?: string; claimed_reward?: string }>("reward"),
    getRewardSummary: (query: Query) => get<Paged<object>>("reward/summary", query),
    getSwapVolume: () => get<{ volume?: string }>("volume"),
  };
}

export type ReferralApi = ReturnType<typeof referralApi>;

// Agreed names that nothing in the app calls

/** The status field in its answers. */
export const HTTP_CODE = { success: "1", error: "0" } as const;

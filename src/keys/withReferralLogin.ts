import { withTimeout } from "~/core/async";
import { buildConfig } from "~/platform/config";
import type { ApiResponse } from "~/services/http";
import { configApiReferral, type ReferralApi, referralApi } from "~/services/referralApi";
import { readState, staticDispatch } from "~/store/access";
import { fetchTokenVYNScanSuccess } from "~/store/auth/actions";
import { tokenVYNByAddressSelector } from "~/store/auth/selectors";
import { hasWallet } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { logIn } from "./login";

const TIMEOUT_MS = 20_000;

async function renewLogin(wallet: WalletInfo) {
  const token = await withTimeout(TIMEOUT_MS, logIn(wallet), undefined);
  if (token && hasWallet(readState(), wallet.address)) staticDispatch(fetchTokenVYNScanSuccess(token, wallet.address));
  return token;
}

/**
 * Asks the referral service with the login of this wallet, which need not be the main one. Renews an expired login and
 * asks once more.
 */
export async function withReferralLogin<Answer>(
  wallet: WalletInfo,
  ask: (api: ReferralApi) => Promise<ApiResponse<Answer>>,
): Promise<ApiResponse<Answer>> {
  const { API_VYN_CHAIN, API_VYN_CHAIN_TESTNET } = buildConfig;
  const state = readState();
  configApiReferral("", state.config.network === "mainet" ? API_VYN_CHAIN : API_VYN_CHAIN_TESTNET);
  const token = tokenVYNByAddressSelector(wallet.address)(state) || (await renewLogin(wallet));
  if (!token) return { ok: false };
  const answer = await ask(referralApi(token));
  if (answer.status !== 403) return answer;
  const fresh = await renewLogin(wallet);
  return fresh ? ask(referralApi(fresh)) : { ok: false };
}

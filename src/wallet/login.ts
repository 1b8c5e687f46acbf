import { signPersonalMessage } from "~/chains/evm/signature";
import { attempt } from "~/platform/attempt";
import { saveLogOnSentry } from "~/services/crashLog";
import { authApi } from "~/services/gatewayApi";
import type { RequestOptions } from "~/services/http";
import { readState } from "~/store/access";
import { hasWallet } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { keychainStorage } from "./keychain";

type GetKey = () => Promise<string | undefined>;

async function logInWith(getKey: GetKey, wallet: string, options?: RequestOptions) {
  const challenge = await authApi.challenge_oauth2({ wallet }, options);
  const nonce = challenge.ok && challenge.data?.nonce;
  if (typeof nonce !== "string") return;
  // Signed without asking anybody, so it must be a token and nothing that could mean something elsewhere.
  if (!/^[\w+/=.:-]+$/.test(nonce))
    return saveLogOnSentry("logIn - the backend asks for a signature over something else");

  const signature = await attempt(async () => {
    const key = await getKey();
    return key && signPersonalMessage(nonce, key);
  });
  if (!signature) return;
  const answer = await authApi.verify_oauth2({ wallet, signature, nonce });
  return answer.ok ? answer.data?.access_token : undefined;
}

const running = new Map<string, ReturnType<typeof logInWith>>();

/**
 * Proves to the maker's backend that a wallet is on this device. Gives its access token, or nothing. Those who ask at the
 * same time share one login.
 */
export function logIn({ address }: WalletInfo) {
  const getKey = async () => (await keychainStorage.getWalletKeychain(address))?.privatekey;
  const login = running.get(address) ?? logInWith(getKey, address).finally(() => running.delete(address));
  running.set(address, login);
  return login;
}

/**
 * For a wallet that is about to leave this device. What it answers ends the pushes about it, if the backend can be reached:
 * the last signature is made with a copy, so that the keys can go meanwhile.
 */
export async function prepareToEndPushes({ address }: WalletInfo) {
  const record = await keychainStorage.getWalletKeychain(address);
  return async () => {
    const { fcmToken } = readState().config;
    if (!record || !fcmToken) return;
    const token = await logInWith(async () => record.privatekey, address, { timeout: 5000 });
    // Whoever has brought the wallet back meanwhile wants to hear about it.
    if (token && !hasWallet(readState(), address)) await authApi.unBindFcm_v2({ fcm_token: fcmToken }, token);
  };
}

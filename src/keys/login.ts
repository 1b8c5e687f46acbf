import { attempt } from "~/platform/attempt";
import { saveLogOnSentry } from "~/services/crashLog";
import { authApi } from "~/services/gatewayApi";
import type { RequestOptions } from "~/services/http";
import { readState } from "~/store/access";
import { hasWallet } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { signPersonalMessage } from "./evmSignature";
import { keychainStorage } from "./storedSecrets";

type GetKey = () => Promise<string | undefined>;

async function logInWith(getKey: GetKey, wallet: string, options?: RequestOptions) {
  const challenge = await authApi.challenge_oauth2({ wallet }, options);
  const nonce = challenge.ok && challenge.data?.nonce;
  if (typeof nonce !== "string") return;
  // It is signed without asking the user, so it must be a random token and no text with a meaning.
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
 * Proves to the maker's backend that a wallet is on this device. Returns an access token; undefined when the login
 * fails. Simultaneous calls share one login.
 */
export function logIn({ address }: WalletInfo) {
  const getKey = async () => (await keychainStorage.getWalletKeychain(address))?.privatekey;
  const login = running.get(address) ?? logInWith(getKey, address).finally(() => running.delete(address));
  running.set(address, login);
  return login;
}

/**
 * For a wallet that is about to be deleted. Returns the function that ends its push notifications. That needs a
 * signature, so a copy of the key is kept until then.
 */
export async function prepareToEndPushes({ address }: WalletInfo) {
  const record = await keychainStorage.getWalletKeychain(address);
  return async () => {
    const { fcmToken } = readState().config;
    if (!record || !fcmToken) return;
    const token = await logInWith(async () => record.privatekey, address, { timeout: 5000 });
    // Unless the wallet was imported again meanwhile.
    if (token && !hasWallet(readState(), address)) await authApi.unBindFcm_v2({ fcm_token: fcmToken }, token);
  };
}

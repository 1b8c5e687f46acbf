import { signPersonalMessage } from "~/chains/evm/signature";
import { attempt } from "~/platform/attempt";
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
  // Signed without asking anybody, so it must not be able to log in elsewhere: the texts for that have several lines.
  if (typeof nonce !== "string" || !/^.+$/.test(nonce)) return;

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
 * For a wallet that its owner deletes and that leaves the list right now: erases its keys at once, whatever the network
 * does, and ends the pushes about it if the backend can be reached.
 */
export async function forgetWallet({ address }: WalletInfo) {
  // The last signature is made with a copy. Otherwise closing the app meanwhile would leave the keys behind, and a
  // wallet that is imported again meanwhile would lose them.
  const record = await keychainStorage.getWalletKeychain(address);
  await keychainStorage.removeWalletKeychain(address);

  const { fcmToken } = readState().config;
  if (!record || !fcmToken) return;
  const token = await logInWith(async () => record.privatekey, address, { timeout: 5000 });
  // Whoever has brought the wallet back meanwhile wants to hear about it.
  if (token && !hasWallet(readState(), address)) await authApi.unBindFcm_v2({ fcm_token: fcmToken }, token);
}

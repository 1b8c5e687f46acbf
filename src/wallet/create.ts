import { attempt } from "~/platform/attempt";
import { readState } from "~/store/access";
import { addressesOf } from "./addresses";
import { evmAddress } from "./evm";
import { keychainStorage } from "./keychain";
import { type SensitiveWalletRecord, walletKeys } from "./keys";
import { createPhrase } from "./phrase";

/** Nothing when the phrase is none, or when this device cannot derive keys. */
const keysOf = (mnemonic: string) =>
  attempt(async () => {
    const { privateKey, seed, seedVYN } = await walletKeys.getPrivateKeyAndSeedFromMnemonic(mnemonic);
    if (privateKey) return { wallet: { address: evmAddress(privateKey), privateKey }, seed, seedVYN, mnemonic };
  });

type Keys = NonNullable<Awaited<ReturnType<typeof keysOf>>>;

function keep({ wallet, seed, seedVYN, mnemonic }: Keys) {
  const record = { mnemonic, privatekey: wallet.privateKey, seed, seedVYN, isCorrectSeedVYN: true };
  return keychainStorage.storageSensitiveWallet(wallet.address, JSON.stringify(record satisfies SensitiveWalletRecord));
}

/** A new phrase with its keys in the secure store and its addresses, or null when the store refused. */
export async function createWallet() {
  const keys = await keysOf(createPhrase());
  if (!keys) return null;
  const addresses = await addressesOf(keys, readState().config.network);
  if (!(await keep(keys))) return null;
  // The VYN address is filled in by the wallet workflow as soon as the wallet is in the state.
  return { wallet: keys.wallet, ...addresses, addressVYN: "", mnemonic: keys.mnemonic };
}

/** Takes a phrase from elsewhere and puts its keys into the secure store. `deriveAddresses` gives its addresses. */
export async function importWallet(_kind: "pharse", mnemonic: string) {
  const keys = await keysOf(mnemonic);
  return keys && (await keep(keys)) ? { status: true as const, ...keys } : { status: false as const };
}

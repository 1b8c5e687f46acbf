import { attempt } from "~/platform/attempt";
import { readState } from "~/store/access";
import { evmAddress } from "./derivation/evm";
import { addressesOf } from "./deriveAddresses";
import { storeKeys } from "./keyJournal";
import { createPhrase } from "./phrase";
import { recordOf } from "./walletRecord";

type Keys = NonNullable<Awaited<ReturnType<typeof keysOf>>>;

/** Undefined when the phrase is invalid, or when this device cannot derive keys. */
const keysOf = (phrase: string) =>
  attempt(async () => {
    const record = await recordOf(phrase);
    if (record) return { record, wallet: { address: evmAddress(record.privatekey), privateKey: record.privatekey } };
  });

const keep = ({ record, wallet }: Keys) => storeKeys(wallet.address, JSON.stringify(record));

/** A new phrase with its addresses; its keys are in the secure store. Null when the store refused. */
export async function createWallet() {
  const mnemonic = createPhrase();
  const keys = await keysOf(mnemonic);
  if (!keys) return null;
  const addresses = await addressesOf(keys.record, readState().config.network);
  if (!(await keep(keys))) return null;
  // The VYN address is filled in by the wallet workflow as soon as the wallet is in the state.
  return { wallet: keys.wallet, ...addresses, addressVYN: "", mnemonic };
}

/** Puts the keys of an existing phrase into the secure store. `deriveAddresses` gives its addresses. */
export async function importWallet(_kind: "pharse", mnemonic: string) {
  const keys = await keysOf(mnemonic);
  if (!keys || !(await keep(keys))) return { status: false as const };
  const { seed, seedVYN } = keys.record;
  return { status: true as const, wallet: keys.wallet, seed, seedVYN, mnemonic };
}

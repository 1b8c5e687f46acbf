import { withTimeout } from "~/core/async";
import { storage } from "~/platform/storage";
import { readState, saveState } from "~/store/access";
import { journal, type Note } from "~/store/journal";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { hasWallet, mainWallet } from "~/store/wallet/selectors";
import { keychainStorage } from "./storedSecrets";
import { isDamagedCopy, readDamagedCopies } from "./storedTraces";

/**
 * Notes of wallets that are being created, and of everything that is being erased. The app can end at any moment: the
 * next start finishes what was noted. It never erases what is in use.
 *
 * An id is a wallet's address, `PIN`, or the key of an entry in storage.
 */
interface CustodyNote extends Note {
  kind: "making" | "erasing";
}

export const PIN = "pin";

const making = (id: string): CustodyNote => ({ kind: "making", id });
const erasing = (id: string): CustodyNote => ({ kind: "erasing", id });
const idsOf = async (kind: CustodyNote["kind"]) => (await journal.all<CustodyNote>(kind)).map(({ id }) => id);

/** What this run of the app has noted itself. The clean-up of earlier notes must leave it alone. */
const decided = new Map<string, "kept" | "erased">();

/**
 * Puts a new wallet's keys into the secure store. False: the device stores no notes or no keys, so the wallet must not
 * be created. `finishMaking` removes the note.
 */
export async function storeKeys(address: string, record: string): Promise<boolean> {
  decided.set(address, "kept");
  // No note is needed for a wallet that is listed already.
  const notes = hasWallet(readState(), address) ? [] : [making(address)];
  if (notes.length && !(await journal.add(...notes))) return false;
  if (await keychainStorage.storageSensitiveWallet(address, record)) return true;
  if (notes.length) await journal.remove(...notes);
  return false;
}

export function storePin(pin: string): Promise<boolean> {
  decided.set(PIN, "kept");
  return keychainStorage.storagePinCode(pin);
}

/**
 * To be called once the wallets are listed in storage and a PIN is set. False: storage refuses, and the next start
 * would erase them as unfinished.
 */
export async function finishMaking(addresses: string[]): Promise<boolean> {
  if (!(await saveState())) return false;
  await journal.remove(...addresses.map(making));
  return true;
}

/** Whether the creation of all these wallets was not finished: none of them has ever been in use. */
export async function areUnfinished(addresses: string[]): Promise<boolean> {
  const begun = await idsOf("making");
  return addresses.every((address) => begun.includes(address));
}

/** Whether storage takes notes. When it does not, no wallet can be created, and the caller should tell the user why. */
export const canNote = () => journal.remove();

/** Notes what has to be erased. False: storage refuses. */
export function noteErasing(ids: string[]): Promise<boolean> {
  for (const id of ids) decided.set(id, "erased");
  return journal.add(...ids.map(erasing));
}

/** The notes of earlier runs. */
export const findLeftovers = async () => [...(await idsOf("making")), ...(await idsOf("erasing"))];

/** The same for a wipe. Also removes all notes of payments and the like in the same step, since they name the wallets. */
export async function noteWipe(ids: string[]): Promise<boolean> {
  for (const id of ids) decided.set(id, "erased");
  const others = [...(await journal.all("making")), ...(await journal.all("erasing"))];
  return journal.replace(...others.filter(({ id }) => !ids.includes(id)), ...ids.map(erasing));
}

const eraseEntry = (id: string) => {
  if (id === PIN) return keychainStorage.removePinCode();
  return id.startsWith("0x") ? keychainStorage.removeWalletKeychain(id) : storage.remove(id);
};

async function forget(ids: string[]) {
  if (ids.length) await journal.remove(...ids.flatMap((id) => [making(id), erasing(id)]));
}

/** Erases what has been noted. False: something could not be erased, and the next start tries again. */
export async function erase(ids: string[]): Promise<boolean> {
  const gone = await Promise.all(ids.map((id) => withTimeout(10_000, eraseEntry(id), false)));
  // A wallet that was imported again meanwhile has a newer note.
  await forget(ids.filter((id, at) => gone[at] && decided.get(id) !== "kept"));
  return gone.every(Boolean);
}

function isInUse(id: string): boolean {
  const state = readState();
  // The PIN is erased only together with the last wallet.
  if (id === PIN) return state.wallet.isSetupPincode || state.wallet.listWallet.length > 0;
  if (id === BIOMETRIC_KEY) return state.security.biometric;
  return hasWallet(state, id) || mainWallet(state)?.address === id;
}

/**
 * After a restart, once the stored list has been read: finishes what an earlier run has noted. False: something still
 * cannot be erased.
 */
export async function finishInterrupted(): Promise<boolean> {
  const left = [...new Set(await findLeftovers())];
  const isOpen = (id: string) => !decided.has(id);
  // Wait until the list is stored: by then there is also a copy of damaged data.
  if (!left.some(isOpen) || !(await saveState())) return true;

  // Copies of damaged data that a wipe has noted are erased first, or they would protect the wallets that they name.
  const isCopyGone = await erase(left.filter((id) => isDamagedCopy(id) && isOpen(id)));
  const copies = await readDamagedCopies();
  if (!copies) return isCopyGone;
  const setAside = copies.map(({ text }) => text.toLowerCase()).join();
  const isSetAside = (id: string) => id.startsWith("0x") && setAside.includes(id.toLowerCase());

  const rest = left.filter((id) => !isDamagedCopy(id) && isOpen(id));
  const isGone = await erase(rest.filter((id) => !isInUse(id) && !isSetAside(id)));
  // A first wallet without a PIN is still being created: the user decides about it.
  if (readState().wallet.isSetupPincode) await forget(rest.filter((id) => isInUse(id) && isOpen(id)));
  return isGone && isCopyGone;
}

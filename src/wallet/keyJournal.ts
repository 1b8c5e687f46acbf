import { withTimeout } from "~/core/async";
import { storage } from "~/platform/storage";
import { readState, saveState } from "~/store/access";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { hasWallet, mainWallet } from "~/store/wallet/selectors";
import { journal, type Note } from "./journal";
import { keychainStorage } from "./keychain";
import { isCopy, readCopies } from "./traces";

/**
 * Keys on their way into the secure store, and all that is on its way out of this device. The app can end at any instant:
 * the note says what was meant, and the next start finishes it. It never touches what is in use.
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

/** What this run of the app has decided itself. A start's clean-up comes too late for that. */
const decided = new Map<string, "kept" | "erased">();

/**
 * Puts a wallet's keys into the secure store. False when this device keeps either no notes or no keys, and then there is no
 * wallet. `finishMaking` ends what begins here.
 */
export async function storeKeys(address: string, record: string): Promise<boolean> {
  decided.set(address, "kept");
  // Nobody has to clean up after a wallet that is listed already.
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
 * The wallets are complete: listed in storage, and with a PIN before them. False: storage refuses, and the next start would
 * erase them as unfinished.
 */
export async function finishMaking(addresses: string[]): Promise<boolean> {
  if (!(await saveState())) return false;
  await journal.remove(...addresses.map(making));
  return true;
}

/** Whether all these wallets have been begun and not finished: none of them has ever been in use. */
export async function areUnfinished(addresses: string[]): Promise<boolean> {
  const begun = await idsOf("making");
  return addresses.every((address) => begun.includes(address));
}

/** Whether storage takes notes. Where it does not, no wallet is made, and somebody should say why. */
export const canNote = () => journal.remove();

/** Writes down that all this has to leave the device. False: storage refuses. */
export function noteErasing(ids: string[]): Promise<boolean> {
  for (const id of ids) decided.set(id, "erased");
  return journal.add(...ids.map(erasing));
}

/** What earlier runs have not finished. */
export const findLeftovers = async () => [...(await idsOf("making")), ...(await idsOf("erasing"))];

/** The same for a wipe, in one step with all that is noted of payments and the like: that names the wallets, too. */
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

/** Erases what has been noted. False: something is still there, and the next start tries again. */
export async function erase(ids: string[]): Promise<boolean> {
  const gone = await Promise.all(ids.map((id) => withTimeout(10_000, eraseEntry(id), false)));
  // Whoever has brought a wallet back meanwhile has noted that, too.
  await forget(ids.filter((id, at) => gone[at] && decided.get(id) !== "kept"));
  return gone.every(Boolean);
}

function isInUse(id: string): boolean {
  const state = readState();
  // While there is a wallet, its PIN goes with it, and never alone.
  if (id === PIN) return state.wallet.isSetupPincode || state.wallet.listWallet.length > 0;
  if (id === BIOMETRIC_KEY) return state.security.biometric;
  return hasWallet(state, id) || mainWallet(state)?.address === id;
}

/**
 * For the start, once the stored list has been read: finishes what an earlier run has begun. False: the device still
 * refuses to erase something.
 */
export async function finishInterrupted(): Promise<boolean> {
  const left = [...new Set(await findLeftovers())];
  const isOpen = (id: string) => !decided.has(id);
  // While the list cannot be stored, nothing is certain. Once it is, damaged data has its copy, too.
  if (!left.some(isOpen) || !(await saveState())) return true;

  // A wipe's own copies go first, or they would protect what they name.
  const isCopyGone = await erase(left.filter((id) => isCopy(id) && isOpen(id)));
  const copies = await readCopies();
  if (!copies) return isCopyGone;
  const setAside = copies.map(({ text }) => text.toLowerCase()).join();
  const isSetAside = (id: string) => id.startsWith("0x") && setAside.includes(id.toLowerCase());

  const rest = left.filter((id) => !isCopy(id) && isOpen(id));
  const isGone = await erase(rest.filter((id) => !isInUse(id) && !isSetAside(id)));
  // A first wallet without a PIN is still being made: whoever opens the app decides about it.
  if (readState().wallet.isSetupPincode) await forget(rest.filter((id) => isInUse(id) && isOpen(id)));
  return isGone && isCopyGone;
}

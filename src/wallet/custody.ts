import { storage } from "~/platform/storage";
import { readState, saveState } from "~/store/access";
import { STATE_KEY } from "~/store/stateKey";
import { hasWallet } from "~/store/wallet/selectors";
import { journal, type Note } from "./journal";
import { keychainStorage } from "./keychain";

/**
 * Keys on their way into the secure store or out of it. The app can end at any instant: the note says what was meant, and
 * the next start finishes it. It never touches what is in use.
 */
interface KeyNote extends Note {
  kind: "making" | "erasing";
  /** The start of the app that wrote it: only what earlier ones have left is cleaned up. */
  run: number;
}

/** In place of an address: the PIN. */
const PIN = "pin";

const run = Date.now();
const noteOf = (kind: KeyNote["kind"], id: string): KeyNote => ({ kind, id, run });

/**
 * Puts a wallet's keys into the secure store. False when this device keeps neither note nor keys, and then there is no
 * wallet. `finishMaking` ends what begins here.
 */
export async function storeKeys(address: string, record: string): Promise<boolean> {
  const note = noteOf("making", address);
  if (!(await journal.add(note))) return false;
  if (await keychainStorage.storageSensitiveWallet(address, record)) return true;
  await journal.remove(note);
  return false;
}

/** The wallet is complete: listed in storage, and with a PIN before it. */
export async function finishMaking(address: string) {
  if (await saveState()) await journal.remove(noteOf("making", address));
}

/** Whether a wallet never got as far as its PIN. */
export const isUnfinished = async (address: string) =>
  (await journal.all<KeyNote>("making")).some(({ id }) => id === address);

/** Tries to erase, and notes it for the next start where the store refuses. */
async function erase(id: string): Promise<boolean> {
  const isGone = await (id === PIN ? keychainStorage.removePinCode() : keychainStorage.removeWalletKeychain(id));
  if (isGone) for (const kind of ["making", "erasing"] as const) await journal.remove(noteOf(kind, id));
  return isGone;
}

/**
 * Takes a wallet off the list, which `unlist` does, and then its keys out of the secure store. False: this device notes
 * nothing any more, and the wallet stays, or it could come back without its keys.
 */
export async function removeWallet(address: string, unlist: () => void): Promise<boolean> {
  if (!(await journal.add(noteOf("erasing", address)))) return false;
  unlist();
  // The keys go only once storage no longer lists the wallet.
  if (await saveState()) await erase(address);
  return true;
}

/**
 * Erases the keys of all these wallets, of those that were begun, and the PIN. `unlist` comes between the notes and that.
 * False: something is still there, and the next start tries again.
 */
export async function eraseAll(addresses: string[], unlist: () => Promise<void>): Promise<boolean> {
  const begun = await journal.all<KeyNote>("making");
  const ids = [...new Set([...addresses, ...begun.map(({ id }) => id)]), PIN];
  for (const id of ids) await journal.add(noteOf("erasing", id));
  await unlist();
  return (await Promise.all(ids.map(erase))).every(Boolean);
}

/** The wallets that a damaged copy of the state names. It may be all that is left of them. */
export async function addressesSetAside(): Promise<string[]> {
  const copies = ((await storage.keys()) ?? []).filter((key) => key.startsWith(`${STATE_KEY}-damaged-`));
  const texts = await Promise.all(copies.map(storage.get));
  return texts.flatMap((text) => text?.match(/\b0x[\da-f]{40}\b/gi) ?? []);
}

/** For the start, once the stored list has been read: finishes what an earlier run has begun. */
export async function finishWhatWasBegun() {
  const notes = [...(await journal.all<KeyNote>("making")), ...(await journal.all<KeyNote>("erasing"))];
  const earlier = notes.filter((note) => note.run !== run);
  if (!earlier.length) return;
  const setAside = (await addressesSetAside()).map((address) => address.toLowerCase());
  for (const note of earlier) {
    const { isSetupPincode } = readState().wallet;
    const isInUse = note.id === PIN ? isSetupPincode : hasWallet(readState(), note.id);
    if (setAside.includes(note.id.toLowerCase())) continue;
    if (!isInUse) await erase(note.id);
    // A first wallet without a PIN is still being made.
    else if (isSetupPincode) await journal.remove(note);
  }
}

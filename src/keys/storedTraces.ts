import { storage } from "~/platform/storage";
import { STATE_KEY } from "~/store/stateKey";
import type { WalletInfo } from "~/store/wallet/state";

/** Whether an entry in storage is a copy of damaged data, which may be all that is left of the user's wallets. */
export const isDamagedCopy = (key: string) => key.startsWith(`${STATE_KEY}-damaged-`);

/** The matching entries of the storage with their texts; undefined when it does not answer. */
async function readEntries(isWanted: (key: string) => boolean): Promise<{ key: string; text: string }[] | undefined> {
  const keys = (await storage.keys())?.filter(isWanted);
  const texts = keys && (await Promise.all(keys.map(storage.get)));
  if (!texts || texts.includes(undefined)) return undefined;
  return keys.map((key, at) => ({ key, text: texts[at] ?? "" }));
}

export const readDamagedCopies = () => readEntries(isDamagedCopy);

/** The copies of damaged data by their keys, and every address in them: one may be a wallet that is listed nowhere else. */
export async function findDamagedCopies(): Promise<string[]> {
  const copies = (await readDamagedCopies()) ?? [];
  return copies.flatMap(({ key, text }) => [key, ...(text.match(/\b0x[\da-f]{40}\b/gi) ?? [])]);
}

/** Entries apart from the state that contain an address of these wallets, such as a cached domain name. */
export async function findMentions(wallets: WalletInfo[]): Promise<string[]> {
  const names = wallets.flatMap((wallet) =>
    Object.entries(wallet).flatMap(([field, value]) => (value && field.startsWith("address") ? String(value) : [])),
  );
  const isAbout = (text: string) => names.some((name) => text.toLowerCase().includes(name.toLowerCase()));
  const entries = await readEntries((key) => !key.startsWith(STATE_KEY) && key !== "journal");
  return (entries ?? []).flatMap(({ key, text }) => (isAbout(key) || isAbout(text) ? key : []));
}

import { enqueue } from "~/core/enqueue";
import { secureStore } from "~/platform/secureStore";
import { storage } from "~/platform/storage";

// What the sign client keeps. The keys of all sessions lie in one entry, and that one belongs to the secure store.

const PREFIX = "walletconnect/";
const KEYCHAIN = "wc@2:core:0.3//keychain";
const isSecret = (key: string) => key === KEYCHAIN;

/** Throws when the device does not answer. Otherwise the client would take the storage for empty and overwrite its keys. */
async function read(key: string): Promise<string | null> {
  const entry = isSecret(key)
    ? await secureStore.getGenericPassword({ service: PREFIX + key })
    : await storage.get(PREFIX + key);
  if (entry === undefined) throw new Error("The sessions could not be read");
  return typeof entry === "object" ? (entry?.password ?? null) : entry;
}

/** The client does not wait for its own writes: without an order an older list could be the last one. */
const change = (key: string, act: () => Promise<boolean>) => enqueue(PREFIX + key, act).then(() => {});

/** Its names, without the one that is in the secure store. */
async function storedKeys() {
  const keys = (await storage.keys()) ?? [];
  return keys.filter((key) => key.startsWith(PREFIX)).map((key) => key.slice(PREFIX.length));
}

export const clientStorage = {
  getKeys: storedKeys,

  async getEntries<Value>(): Promise<[string, Value][]> {
    const values = (await storedKeys()).map(
      async (key): Promise<[string, Value]> => [key, (await this.getItem<Value>(key)) as Value],
    );
    return Promise.all(values);
  },

  async getItem<Value>(key: string): Promise<Value | undefined> {
    const text = await read(key);
    return text ? JSON.parse(text) : undefined;
  },

  setItem(key: string, value: unknown): Promise<void> {
    const text = JSON.stringify(value);
    return change(key, () =>
      isSecret(key)
        ? secureStore.setGenericPassword("walletconnect", text, { service: PREFIX + key })
        : storage.set(PREFIX + key, text),
    );
  },

  removeItem: (key: string): Promise<void> =>
    change(key, () =>
      isSecret(key) ? secureStore.resetGenericPassword({ service: PREFIX + key }) : storage.remove(PREFIX + key),
    ),

  /** Keys and all. */
  async clear(): Promise<void> {
    const keys = await storedKeys();
    await Promise.all([KEYCHAIN, ...keys].map((key) => this.removeItem(key)));
  },
};

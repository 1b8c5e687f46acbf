import { createStore, del, get, set, update } from "idb-keyval";
import { credentialStore } from "./credentials";

const database = createStore("tazmi-secrets", "entries");
const KEY = "key";

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** The browser stores this key and uses it, but never exports its bytes, not even to this page. */
async function sealingKey(): Promise<CryptoKey> {
  const known = await get<CryptoKey>(KEY, database);
  if (known) return known;
  const fresh = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]);
  // In one step, since a second tab may do the same: with two keys some secrets could not be decrypted.
  await update<CryptoKey>(KEY, (old) => old ?? (fresh as CryptoKey), database);
  // Asks the browser not to clear this page's data when the disk fills up.
  globalThis.navigator?.storage?.persist?.().catch(() => {});
  return (await get<CryptoKey>(KEY, database)) as CryptoKey;
}

// The name is sealed with the text: an entry copied to another name does not open there.
const cipher = (name: string, iv: Uint8Array<ArrayBuffer>) => ({
  name: "AES-GCM",
  iv,
  additionalData: new TextEncoder().encode(name),
});

export const secureStore = credentialStore({
  async read(name) {
    const sealed = await get<Sealed>(name, database);
    if (!sealed) return null;
    const text = await crypto.subtle.decrypt(cipher(name, sealed.iv), await sealingKey(), sealed.data);
    return new TextDecoder().decode(text);
  },
  async write(name, text) {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt(cipher(name, iv), await sealingKey(), new TextEncoder().encode(text));
    await set(name, { iv, data } satisfies Sealed, database);
  },
  erase: (name) => del(name, database),
});

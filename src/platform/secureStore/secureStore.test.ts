/*
 * Tests the credential store over a mocked phone store and a mocked browser database. What both
 * must do runs once per side; order and locking are tried on the phone, encryption in the browser.
 * The phone object keeps its entries across tests and lets a test lock the store or hold an
 * erasure back, so a test that locks it must unlock it again.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { stored } from "../testing/keyval";
import type { SecureStore } from "./api";

const phone = vi.hoisted(() => ({ entries: new Map<string, string>(), locked: false, erasing: Promise.resolve() }));

vi.mock("idb-keyval", () => import("../testing/keyval"));
vi.mock("expo-secure-store", () => {
  const unlocked = (name: string) => {
    // Refuses any character outside the allowed set, so a name that was not escaped fails here.
    if (phone.locked || !/^[\w.-]+$/.test(name)) throw new Error("refused");
  };
  return {
    WHEN_UNLOCKED_THIS_DEVICE_ONLY: 1,
    getItemAsync: async (name: string) => {
      unlocked(name);
      return phone.entries.get(name) ?? null;
    },
    setItemAsync: async (name: string, text: string) => {
      unlocked(name);
      phone.entries.set(name, text);
    },
    deleteItemAsync: (name: string) => phone.erasing.then(() => void phone.entries.delete(name)),
  };
});

const sides = { phone: "./index.ts", browser: "./index.web.ts" };

describe.each(Object.entries(sides))("%s", (_, side) => {
  let secureStore: SecureStore;
  beforeEach(async () => {
    ({ secureStore } = await import(side));
  });

  test("entries come back whole, are replaced in place and never meet under one name", async () => {
    // Space, colon and í all need escaping: the first entry is stored as
    // internet.tazmi_20_wallet_3a__20_v_ed_, the password entry with generic. in front instead.
    const service = "tazmi wallet: ví";
    await secureStore.setInternetCredentials(service, "0xabc", "first");
    await secureStore.setInternetCredentials(service, "0xabc", "ngân hàng");
    await secureStore.setGenericPassword("pincode", "123456", { service });

    expect(await secureStore.getInternetCredentials(service)).toEqual({ username: "0xabc", password: "ngân hàng" });
    expect(await secureStore.resetInternetCredentials(service)).toBe(true);
    expect(await secureStore.getInternetCredentials(service)).toBeNull();
    expect(await secureStore.getGenericPassword({ service })).toEqual({ username: "pincode", password: "123456" });
  });
});

test("what is written last stands, however long an earlier erasure takes", async () => {
  const { secureStore }: { secureStore: SecureStore } = await import(sides.phone);
  let erase = () => {};
  phone.erasing = new Promise<void>((done) => (erase = done));
  const changes = [
    secureStore.resetInternetCredentials("0xabc"),
    secureStore.setInternetCredentials("0xabc", "0xabc", "new key"),
  ];
  // Released only after both changes were asked for. Had the write not waited, the erasure would
  // finish after it and remove the new key.
  erase();
  expect(await Promise.all(changes)).toEqual([true, true]);
  expect((await secureStore.getInternetCredentials("0xabc"))?.password).toBe("new key");
});

test("a phone that is locked says neither that an entry is missing nor that it was written", async () => {
  const { secureStore }: { secureStore: SecureStore } = await import(sides.phone);
  phone.locked = true;
  // The read throws, which must give undefined: null would claim that there is no entry.
  expect(await secureStore.getInternetCredentials("0xabc")).toBeUndefined();
  expect(await secureStore.setInternetCredentials("0xabc", "0xabc", "key")).toBe(false);
  phone.locked = false;
});

test("a browser's database holds no secret in clear and no key that can be taken out", async () => {
  vi.resetModules();
  const { secureStore }: { secureStore: SecureStore } = await import(sides.browser);
  // Two first writes at once must agree on one key.
  await Promise.all(["a", "b"].map((name) => secureStore.setInternetCredentials(name, name, `secret of ${name}`)));
  expect((await secureStore.getInternetCredentials("a"))?.password).toBe("secret of a");
  expect((await secureStore.getInternetCredentials("b"))?.password).toBe("secret of b");

  const keys = stored().filter((value) => value instanceof CryptoKey);
  // The stored key has no data field and decodes to an empty text; the sealed entries decode to
  // their ciphertext.
  const texts = stored().map((value) => new TextDecoder().decode((value as { data?: ArrayBuffer }).data));
  expect(texts.join()).not.toContain("secret");
  // Each of the two writes may generate a key, but the update keeps the one already stored.
  expect(keys).toHaveLength(1);
  await expect(crypto.subtle.exportKey("raw", keys[0] as CryptoKey)).rejects.toThrow();
});

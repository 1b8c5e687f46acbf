import { expect, test, vi } from "vitest";
import type { Storage } from "./api";

const broken = vi.hoisted(() => ({ now: false }));

vi.mock("idb-keyval", async () => {
  const keyval = await import("../testing/keyval");
  const get: typeof keyval.get = (key, from) =>
    broken.now ? Promise.reject(new Error("closed")) : keyval.get(key, from);
  const set: typeof keyval.set = (...entry) => (broken.now ? Promise.reject(new Error("full")) : keyval.set(...entry));
  return { ...keyval, get, set };
});

vi.mock("expo-sqlite/kv-store", () => {
  class SQLiteStorage {
    texts = new Map<string, string>();
    check() {
      if (broken.now) throw new Error("locked");
    }
    async getItemAsync(key: string) {
      this.check();
      return this.texts.get(key) ?? null;
    }
    async setItemAsync(key: string, value: string) {
      this.check();
      this.texts.set(key, value);
    }
    async removeItemAsync(key: string) {
      return this.texts.delete(key);
    }
    async getAllKeysAsync() {
      return [...this.texts.keys()];
    }
  }
  return { SQLiteStorage };
});

const sides = { phone: "./index.ts", browser: "./index.web.ts" };

test.each(Object.entries(sides))("%s: what cannot be read is not taken for empty", async (_, side) => {
  const { storage }: { storage: Storage } = await import(side);
  expect(await storage.get("state")).toBeNull();
  expect(await storage.set("state", "{}")).toBe(true);

  broken.now = true;
  expect(await storage.get("state")).toBeUndefined();
  expect(await storage.set("state", "lost")).toBe(false);
  broken.now = false;

  expect(await storage.get("state")).toBe("{}");
  expect(await storage.keys()).toEqual(["state"]);
  await storage.remove("state");
  expect(await storage.get("state")).toBeNull();
});

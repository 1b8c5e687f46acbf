import { vi } from "vitest";

// Stands in for the browser's database in unit tests:
// vi.mock("idb-keyval", () => import("~/platform/testing/keyval"))

class Entries extends Map<string, unknown> {
  transaction = { commit() {} };
}

// They outlive the modules, as they outlive the app: a test that loads it anew finds what was stored.
const world = globalThis as { storedByTests?: { databases: Map<string, Entries>; run: number } };
world.storedByTests ??= { databases: new Map(), run: 0 };
const disk = world.storedByTests;
const { databases } = disk;

/**
 * Ends the app in the middle of whatever it does. Its code goes on in this process, but as if that had ended: it reads and
 * stores nothing any more. What is imported from now on belongs to the next run.
 */
export function endRun() {
  disk.run++;
  vi.resetModules();
}

export function createStore(name: string) {
  const database = databases.get(name) ?? new Entries();
  databases.set(name, database);
  const { run } = disk;
  return async <T>(_mode: string, ask: (entries: Entries) => T) =>
    run === disk.run ? ask(database) : new Promise<never>(() => {});
}

type Database = ReturnType<typeof createStore>;

// Copied like in the browser, so that nobody changes what is stored by changing what was read.
export const get = (key: string, from: Database) => from("readonly", (entries) => structuredClone(entries.get(key)));
export const set = (key: string, value: unknown, into: Database) =>
  into("readwrite", (entries) => void entries.set(key, structuredClone(value)));
export const del = (key: string, from: Database) => from("readwrite", (entries) => void entries.delete(key));
export const keys = (of: Database) => of("readonly", (entries) => [...entries.keys()]);
export const update = (key: string, change: (old: unknown) => unknown, into: Database) =>
  into("readwrite", (entries) => void entries.set(key, structuredClone(change(entries.get(key)))));

/** Everything that is stored, for tests that search it. */
export const stored = () => [...databases.values()].flatMap((database) => [...database.values()]);

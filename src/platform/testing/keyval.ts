// Stands in for the browser's database in unit tests:
// vi.mock("idb-keyval", () => import("~/platform/testing/keyval"))

const databases = new Map<string, Map<string, unknown>>();

export function createStore(name: string) {
  const database = databases.get(name) ?? new Map<string, unknown>();
  databases.set(name, database);
  return database;
}

type Database = ReturnType<typeof createStore>;

// Copied like in the browser, so that nobody changes what is stored by changing what was read.
export const get = async (key: string, from: Database) => structuredClone(from.get(key));
export const set = async (key: string, value: unknown, into: Database) => {
  into.set(key, structuredClone(value));
};
export const del = async (key: string, from: Database) => {
  from.delete(key);
};
export const delMany = async (keys: string[], from: Database) => {
  for (const key of keys) from.delete(key);
};
export const keys = async (of: Database) => [...of.keys()];
export const update = async (key: string, change: (old: unknown) => unknown, into: Database) => {
  into.set(key, structuredClone(change(into.get(key))));
};

/** Everything that is stored, for tests that search it. */
export const stored = () => [...databases.values()].flatMap((database) => [...database.values()]);

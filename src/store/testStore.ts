import type { Action } from "redux";
import { takeEvery } from "redux-saga/effects";
import type { Storage } from "~/platform/storage/api";
import { configureStoreVYN } from "./configureStore";
import { SCHEMA_VERSION, type StoredState } from "./migrations";
import { STATE_KEY } from "./stateKey";
import type { Workflow } from "./workflows";

export function memoryStorage(texts: Record<string, string> = {}) {
  const entries = new Map(Object.entries(texts));
  const storage: Storage = {
    get: async (key) => entries.get(key) ?? null,
    set: async (key, value) => Boolean(entries.set(key, value)),
    remove: async (key) => entries.delete(key) || true,
    keys: async () => [...entries.keys()],
  };
  return { ...storage, entries };
}

/**
 * For tests of workflows: the real store, restored from `state` (fields that are left out have their initial values)
 * over a storage of its own. `actions` lists what has been dispatched since.
 */
export async function createTestStore({ state = {}, workflows = [] }: { state?: StoredState; workflows?: Workflow[] }) {
  const storage = memoryStorage({ [STATE_KEY]: JSON.stringify({ version: SCHEMA_VERSION, ...state }) });
  const actions: Action[] = [];
  function* recorder() {
    yield takeEvery("*", (action: Action) => void actions.push(action));
  }
  const { store, persistor } = configureStoreVYN({ workflows: [recorder, ...workflows], storage });
  await persistor.restored;
  actions.length = 0;
  return { store, persistor, storage, actions };
}

import { createStore, del, get, keys, set, type UseStore } from "idb-keyval";
import { attempt } from "../attempt";
import type { Storage } from "./api";
import { newestTab } from "./newestTab";

const texts = createStore("tazmi-storage", "texts");

// Ends every transaction at once. One that waits for its answer is undone when the page closes meanwhile, together
// with the writes that queue behind it: the last change before a reload would be lost.
const database: UseStore = (mode, ask) =>
  texts(mode, (store) => {
    const answer = ask(store);
    store.transaction.commit();
    return answer;
  });

/** What an earlier tab gets: an answer would let it go on, or complain. */
const never = new Promise<boolean>(() => {});

export const storage: Storage = {
  get: (key) => attempt(async () => (await get<string>(key, database)) ?? null),
  set: (key, value) => (newestTab.isThis ? attempt(() => set(key, value, database).then(() => true), false) : never),
  remove: (key) => (newestTab.isThis ? attempt(() => del(key, database).then(() => true), false) : never),
  keys: () => attempt(() => keys<string>(database)),
};

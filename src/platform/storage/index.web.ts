import { createStore, del, get, keys, set } from "idb-keyval";
import { attempt } from "../attempt";
import type { Storage } from "./api";

const database = createStore("tazmi-storage", "texts");

export const storage: Storage = {
  get: (key) => attempt(async () => (await get<string>(key, database)) ?? null),
  set: (key, value) => attempt(() => set(key, value, database).then(() => true), false),
  remove: (key) => attempt(() => del(key, database).then(() => true), false),
  keys: () => attempt(() => keys<string>(database)),
};

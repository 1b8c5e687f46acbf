import { SQLiteStorage } from "expo-sqlite/kv-store";
import { attempt } from "../attempt";
import type { Storage } from "./api";

const database = new SQLiteStorage("tazmi-storage");

export const storage: Storage = {
  get: (key) => attempt(() => database.getItemAsync(key)),
  set: (key, value) => attempt(() => database.setItemAsync(key, value).then(() => true), false),
  remove: (key) => attempt(() => database.removeItemAsync(key).then(() => true), false),
  keys: () => attempt(() => database.getAllKeysAsync()),
};

import { createStore, del, get, set } from "idb-keyval";
import { attempt } from "../attempt";
import type { Files } from "./api";

const database = createStore("tazmi-files", "files");

/** One address a file and run: each new one would keep another copy in memory. */
const shown = new Map<string, string>();

function forget(file: string) {
  const url = shown.get(file);
  if (url) URL.revokeObjectURL(url);
  shown.delete(file);
}

/** The picker gives addresses that the browser itself can read; ours lie in the database. */
async function read(file: string) {
  const own = await get<Blob>(file, database);
  return own ?? (await fetch(file)).blob();
}

export const files: Files = {
  // Folders exist as soon as a file is in them.
  makeFolder: async () => true,
  move: (from, to) =>
    attempt(async () => {
      await set(to, await read(from), database);
      forget(to);
      forget(from);
      if (from !== to) await del(from, database);
      return true;
    }, false),
  remove: (file) =>
    attempt(async () => {
      forget(file);
      await del(file, database);
      return true;
    }, false),
  url: (file) =>
    attempt(async () => {
      const known = shown.get(file);
      if (known) return known;
      const blob = await get<Blob>(file, database);
      if (!blob) return undefined;
      const url = URL.createObjectURL(blob);
      shown.set(file, url);
      return url;
    }),
};

import { createStore, get, keys, set } from "idb-keyval";
import { attempt } from "../attempt";
import type { Cloud } from "./api";

// A page reaches no cloud without its owner's account there: its documents lie in this browser, and outlive a wipe of
// the wallet but not of the browser's data.
const database = createStore("tazmi-cloud", "documents");

const paths = () => keys<string>(database);

export const cloud: Cloud = {
  signIn: async () => true,
  list: (folder) =>
    attempt(async () => {
      const inside = (await paths()).filter((path) => path.startsWith(`${folder}/`));
      return inside.map((path) => path.slice(folder.length + 1)).filter((name) => !name.includes("/"));
    }),
  exists: (path) =>
    attempt(async () => (await paths()).some((known) => known === path || known.startsWith(`${path}/`))),
  // A folder exists as soon as a file is in it.
  makeFolder: async () => true,
  write: (path, text) => attempt(() => set(path, text, database).then(() => true), false),
  read: (path) => attempt(() => get<string>(path, database)),
};

import { Directory, File } from "expo-file-system";
import { attempt } from "../attempt";
import type { Files } from "./api";

export const files: Files = {
  makeFolder: (folder) =>
    attempt(() => {
      new Directory(folder).create({ intermediates: true, idempotent: true });
      return true;
    }, false),
  move: (from, to) => attempt(() => new File(from).move(new File(to), { overwrite: true }).then(() => true), false),
  remove: (file) =>
    attempt(() => {
      new File(file).delete();
      return true;
    }, false),
  url: (file) => attempt(() => (new File(file).exists ? file : undefined)),
};

/*
 * Keeps files on the phone's own disk, where a file's address can be shown as it is, so `url` only
 * checks that the file exists. Errors in the other methods come back as false.
 */
import { Directory, File } from "expo-file-system";
import { attempt } from "../attempt";
import type { Files } from "./api";

export const files: Files = {
  makeFolder: (folder) =>
    attempt(() => {
      new Directory(folder).create({ intermediates: true, idempotent: true });
      return true;
    }, false),
  move: (from, to) =>
    attempt(async () => {
      const file = new File(from);
      // The package clears the new place before it looks for the file.
      if (!file.exists) return false;
      // A file moved onto itself would be cleared as the old target, so that case does nothing and
      // still counts as done.
      if (from !== to) await file.move(new File(to), { overwrite: true });
      return true;
    }, false),
  remove: (file) =>
    attempt(() => {
      new File(file).delete();
      return true;
    }, false),
  url: (file) => attempt(() => (new File(file).exists ? file : undefined)),
};

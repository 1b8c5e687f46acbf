/*
 * Uses the browser's clipboard; `writeText` resolves without a value, so success is mapped to
 * true.
 */
import { attempt } from "../attempt";
import type { Clipboard } from "./api";

export const clipboard: Clipboard = {
  read: () => attempt(async () => (await navigator.clipboard.readText()) || undefined),
  write: (text) => attempt(() => navigator.clipboard.writeText(text).then(() => true), false),
};

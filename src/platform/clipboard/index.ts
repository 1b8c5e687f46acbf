/*
 * Reads and writes text through Expo; empty text and failures read as undefined, failed writes as
 * false.
 */
import { getStringAsync, setStringAsync } from "expo-clipboard";
import { attempt } from "../attempt";
import type { Clipboard } from "./api";

export const clipboard: Clipboard = {
  read: () => attempt(async () => (await getStringAsync()) || undefined),
  write: (text) => attempt(() => setStringAsync(text), false),
};

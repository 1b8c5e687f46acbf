import type { Secret } from "./secrets";

/** Whether a text has words enough for a recovery phrase. */
export const mayHoldPhrase = (text: string) =>
  /[a-z]{30}/i.test(text) || (text.match(/[a-z]{3,}/gi)?.length ?? 0) >= 10;

/** Whether a full check is needed, which loads the list of recovery words. */
export const mayHoldSecret = (text: string) =>
  text.length >= 30 && (mayHoldPhrase(text) || /[a-z\d,]{60}/i.test(text.replace(/\s/g, "")));

/** Whoever knows fewer words than these cannot guess the rest of a phrase. */
const BEGINNING = 5;

/** Whether a text is the beginning of a recovery phrase: for searches that are sent while the user types. */
export const isPhraseBegun = async (text: string): Promise<boolean> =>
  (text.match(/[a-z]{3,}/gi)?.length ?? 0) >= BEGINNING &&
  (await import("./secrets")).secretIn(text, BEGINNING) === "phrase";

/** A recovery phrase or key in a text that is about to leave the device, or to be stored. */
export const findSecret = async (text: string): Promise<Secret | undefined> =>
  mayHoldSecret(text) ? (await import("./secrets")).secretIn(text) : undefined;

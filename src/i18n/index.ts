import { useSyncExternalStore } from "react";
import { I18nManager } from "react-native";
import { sleeper } from "~/core/async";
import { type Language, languages } from "~/core/languages";
import { en } from "./en/table";
import type { PlainKey, TextKey, Values } from "./keys";

type Table = { [key: string]: string | Table };
type Lookup = (key: string, values?: Record<string, string | number>) => string;

/** Only texts that exist, and with a value for each of their gaps. */
export interface Translate {
  (key: PlainKey): string;
  <Key extends TextKey>(key: Key, values: Values<Key>): string;
}

const tables: Record<string, Table> = { en };
const others: Record<string, () => Promise<Table>> = {
  vi: async () => (await import("./vi/table")).vi,
  cn: async () => (await import("./cn/table")).cn,
} satisfies Record<Exclude<Language, "en">, unknown>;

const memo = new Map<string, string>();
const listeners = new Set<() => void>();

function find(table: Table | undefined, key: string) {
  let entry: string | Table | undefined = table;
  for (const name of key.split(".")) {
    entry = typeof entry === "object" && Object.hasOwn(entry, name) ? entry[name] : undefined;
  }
  return typeof entry === "string" ? entry : undefined;
}

/** A placeholder without a value stays as it is written: some callers fill it themselves. */
const fill = (text: string, values: Record<string, string | number>) =>
  text.replace(/\{\{\s*(\w+)\s*(?:,\s*(\w+)\s*)?\}\}/g, (placeholder, name, format) => {
    if (!Object.hasOwn(values, name)) return placeholder;
    const value = String(values[name]);
    return format === "uppercase" ? value.toUpperCase() : value;
  });

const lookupIn =
  (language: string): Lookup =>
  (key, values = {}) => {
    const text = find(tables[language], key) ?? find(en, key);
    return text === undefined ? key : fill(text, values);
  };

let current: Lookup = lookupIn("en");

/** For code that is not a screen: toasts, alerts, notifications. Screens use `useTranslation`, which redraws them. */
export const translate: Translate = (key: string, values?: Record<string, string | number>) => {
  const memoKey = values ? key + JSON.stringify(values) : key;
  let text = memo.get(memoKey);
  if (text === undefined) {
    text = current(key, values);
    memo.set(memoKey, text);
  }
  return text;
};

let wanted = "en";

/**
 * English is always there; each other language is large, and comes when somebody speaks it. The app calls this before
 * its first screen, so that nobody sees a foreign word.
 */
export async function loadLanguage(language: string) {
  const load = others[language];
  if (load && !tables[language]) tables[language] = await load();
}

let isFetching = false;

/** After a lost connection the texts are requested again, until they are loaded or another language is chosen. */
async function fetchWanted() {
  if (isFetching) return;
  isFetching = true;
  while (others[wanted] && !tables[wanted]) await loadLanguage(wanted).catch(() => sleeper(3000));
  isFetching = false;
  setI18nConfig(wanted);
}

/** The new language counts at once, before this returns, or as soon as its texts are there. */
export function setI18nConfig(language = "en") {
  wanted = language;
  if (others[language] && !tables[language]) fetchWanted();
  memo.clear();
  // A phone that speaks Arabic would mirror the app, which does not.
  I18nManager.allowRTL(false);
  // A browser reads aloud, breaks lines and shapes Chinese letters by the language that its page names.
  if (typeof document !== "undefined") document.documentElement.lang = languages[language as Language]?.tag ?? "en";
  current = lookupIn(language);
  for (const redraw of listeners) redraw();
}

function listen(redraw: () => void) {
  listeners.add(redraw);
  // A tab that was hidden listens anew when it is shown, and has heard of no change meanwhile.
  redraw();
  return () => {
    listeners.delete(redraw);
  };
}

const read = (): Translate => current;

/** The texts in the app's language, for a screen: it is drawn again when the language changes. */
export const useTranslation = () => ({ t: useSyncExternalStore(listen, read, read) });

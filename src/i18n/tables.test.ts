import { expect, test } from "vitest";
import { cn } from "./cn/table";
import { en } from "./en/table";
import { vi } from "./vi/table";

type Table = Record<string, string | Record<string, string>>;

/** Every text under its look-up key. */
const flat = (table: Table) =>
  new Map(
    Object.entries(table).flatMap(([group, texts]) =>
      typeof texts === "string"
        ? [[group, texts] as const]
        : Object.entries(texts).map(([key, text]) => [`${group}.${key}`, text] as const),
    ),
  );
const placeholders = (text: string) => (text.match(/\{\{.*?\}\}/g) ?? []).sort().join();

const english = flat(en);

// The compiler sees gaps that a translation lacks, but none that it has besides.
test.each([
  ["vi", flat(vi)],
  ["cn", flat(cn)],
])("%s has no empty text, and no gap that nobody fills", (_, table) => {
  const odd = [...table].filter(
    ([key, text]) => !text.trim() || placeholders(text) !== placeholders(english.get(key) ?? text),
  );
  expect(odd).toEqual([]);
});

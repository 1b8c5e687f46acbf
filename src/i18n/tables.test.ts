import { readdirSync, readFileSync } from "node:fs";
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

// These few are shown in English.
const leftInEnglish = {
  vi: ["aggSwapScreen.labelFeeDetail", "aggSwapScreen.labelAdvancedSetting"],
  cn: [
    "evmSwapScreen.solCanOnlyUnwrappAll",
    "evmSwapScreen.transactionFailMessage",
    "wcRequestTransactionModal.chainNotDetected",
  ],
};

test.each([
  ["vi", flat(vi), leftInEnglish.vi],
  ["cn", flat(cn), leftInEnglish.cn],
])("%s has the keys and placeholders of the English table", (_, table, missing) => {
  expect([...english.keys()].filter((key) => !table.has(key)).sort()).toEqual(missing.sort());
  const odd = [...table].filter(
    ([key, text]) => !text.trim() || placeholders(text) !== placeholders(english.get(key) ?? text),
  );
  expect(odd).toEqual([]);
});

test("every key that the app looks up exists", () => {
  const root = new URL("..", import.meta.url);
  const unknown = readdirSync(root, { recursive: true, encoding: "utf8" })
    // The state's fields are written like keys where they are named to be left out of storage.
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|^i18n|^store.persisted\./.test(file))
    .flatMap((file) => {
      const source = readFileSync(new URL(file, root), "utf8");
      const looked = [...source.matchAll(/\b(?:t|translate)\(\s*"([^"]+)"/g)].map((match) => match[1] ?? "");
      // Keys also wait in tables for a later look-up: any "group.key" of a group that exists.
      const kept = [...source.matchAll(/"((\w+)\.\w+)"/g)].flatMap(([, key = "", group = ""]) =>
        group in en ? key : [],
      );
      return [...looked, ...kept].filter((key) => !english.has(key)).map((key) => `${file}: ${key}`);
    });
  expect(unknown).toEqual([]);
});

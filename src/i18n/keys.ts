import type { en } from "./en/table";

type English = typeof en;
type Group = { [Name in keyof English]: English[Name] extends string ? never : Name }[keyof English];

/** Where a text lies in the tables: "group.name", or its name alone for the few that have no group. */
export type TextKey =
  Exclude<keyof English, Group> | { [G in Group]: `${G}.${Extract<keyof English[G], string>}` }[Group];

type TextAt<Key> = Key extends keyof English
  ? English[Key]
  : Key extends `${infer G extends Group}.${infer Name}`
    ? English[G][Name & keyof English[G]]
    : never;

/** "amount" and "symbol" in "{{amount}} {{symbol}} sent". A table without `as const` hides its gaps, and has every one. */
type Gaps<Text> = string extends Text
  ? string
  : Text extends `${string}{{${infer Gap}}}${infer Rest}`
    ? Gap | Gaps<Rest>
    : never;

/** What stands in the gaps of a text. Of several, where only the running app knows which one it is, it is what any of them needs. */
export type Values<Key extends TextKey> = { [Gap in Gaps<TextAt<Key>>]: string | number };

/** The texts without gaps, which can be shown as they are. */
export type PlainKey = { [Key in TextKey]: [Gaps<TextAt<Key>>] extends [never] ? Key : never }[TextKey];

/** The names of a group's texts without gaps. */
export type TextIn<G extends Group> = {
  [Name in keyof English[G]]: `${G}.${Name & string}` extends PlainKey ? Name : never;
}[keyof English[G]];

/** The same texts in another language, with the same gaps. */
export type Translation<Texts, LeftInEnglish = never> = {
  [Name in Exclude<keyof Texts, LeftInEnglish>]: Texts[Name] extends string
    ? WithGaps<Texts[Name]>
    : Translation<Texts[Name], LeftInEnglish>;
};

type WithGaps<Text> = Text extends `${string}{{${infer Gap}}}${infer Rest}`
  ? `${string}{{${Gap}}}${string}` & WithGaps<Rest>
  : string;

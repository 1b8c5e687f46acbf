import names from "./names.json";
import { AVATARS_DETAIL } from "./table";

export { AVATARS_DETAIL };

export interface AvatarEntry {
  /** What is stored when a wallet takes this avatar. */
  key: string;
  data: number;
  category: "avatar" | "flag" | "football_club" | "token";
  name: string;
}

export interface AvatarSection {
  title: AvatarEntry["category"];
  /** Rows of eight pictures. */
  data: AvatarEntry[][];
}

const ROW = 8;
const SHORT_ROWS = 3;

/** A name of one word keeps the blanks around it: stored keys were made by this rule. */
export function createKeyFromFilename(name: string) {
  const bare = name.toLowerCase().replace(/[()]/g, "");
  const words = bare.trim().split(" ");
  return words.length > 1 ? words.join("_") : bare;
}

const entry = (category: AvatarEntry["category"], key: string, name: string): AvatarEntry => ({
  key,
  data: AVATARS_DETAIL[key] as number,
  category,
  name,
});

const entries = (category: keyof typeof names) =>
  names[category].map((name) => entry(category, createKeyFromFilename(name), name));

function section(title: AvatarSection["title"], list: AvatarEntry[], rows = Number.POSITIVE_INFINITY): AvatarSection {
  const data: AvatarEntry[][] = [];
  for (let at = 0; at < list.length && data.length < rows; at += ROW) data.push(list.slice(at, at + ROW));
  return { title, data };
}

export const AVATAR_HUMMAN = entries("avatar");

/** What the picker shows before anyone searches: the long sections are cut short until they are opened. */
export function getAvatarShortCut(allFlags: boolean, allTokens: boolean): AvatarSection[] {
  return [
    section("avatar", AVATAR_HUMMAN),
    section("football_club", entries("football_club")),
    section("flag", entries("flag"), allFlags ? undefined : SHORT_ROWS),
    section("token", entries("token"), allTokens ? undefined : SHORT_ROWS),
  ];
}

// People type blanks where the clubs' names have underscores.
const searched = [
  { title: "avatar", list: AVATAR_HUMMAN },
  ...(["token", "football_club", "flag"] as const).map((title) => ({
    title,
    list: entries(title).map((found) => ({ ...found, name: found.name.replace(/_+/g, " ") })),
  })),
] as const;

export function getAvatarByName(query: string): AvatarSection[] {
  const text = query.toLowerCase().trim();
  return searched
    .map(({ title, list }) =>
      section(
        title,
        list.filter(({ name }) => name.toLowerCase().includes(text)),
      ),
    )
    .filter(({ data }) => data.length > 0);
}

export default getAvatarShortCut(true, true);

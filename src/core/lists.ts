import { create_UUID } from "./ids";
import { searchText } from "./texts";

/** The list in pieces of that size. It empties the list it is given: never hand it one from the store. */
export function createMultiDimensionArray<T>(list: T[], size: number): T[][] {
  const pieces: T[][] = [];
  while (list.length) pieces.push(list.splice(0, size));
  return pieces;
}

// Agreed names that nothing in the app calls

type Entry = { title: string; url: string };
type Row<T> = { key: string; top: T; bottom?: T };

/** The entries found, by title, two above each other in a row. */
export function buildSectionList<T extends Entry>(query: string, entries: T[]) {
  const sections = new Map<string, { key: string; title: string; data: [{ listWhiteList: Row<T>[] }] }>();
  for (const entry of entries) {
    if (!searchText(query, entry.url)) continue;
    const section = sections.get(entry.title) ?? {
      key: create_UUID(),
      title: entry.title,
      data: [{ listWhiteList: [] }],
    };
    sections.set(entry.title, section);
    const rows = section.data[0].listWhiteList;
    const last = rows.at(-1);
    if (last && !last.bottom) last.bottom = entry;
    else rows.push({ key: create_UUID(), top: entry });
  }
  return [...sections.values()];
}

export const filterTruthy = <T>(list: T[]) => list.filter(Boolean) as Exclude<T, null | undefined | false | "" | 0>[];

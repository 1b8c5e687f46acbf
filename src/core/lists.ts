import { checkIsAddress } from "./evmAddress";
import { create_UUID } from "./ids";
import { searchText } from "./texts";

type Token = { address?: string; symbol?: string; name?: string };
type Chain = {
  chainId?: number;
  shortName?: string;
  title?: string;
  tokenStandard?: string;
  name?: string;
  protocol?: string;
};

const wordsOf = (text: string) => text.toLowerCase().split(/\s+/).filter(Boolean);

/** Whether every word of the query begins or ends a word of the text. */
function matchWords(query: string) {
  const wanted = wordsOf(query);
  return (text: string | number | undefined) => {
    if (text === undefined || text === null) return false;
    const words = wordsOf(String(text));
    return wanted.every((part) => words.some((word) => word.startsWith(part) || word.endsWith(part)));
  };
}

export function tokenFilterFunction(query: string): (token: Token) => boolean {
  if (checkIsAddress(query)) return ({ address }) => address?.toLowerCase() === query.toLowerCase();
  if (!query.trim()) return () => true;
  const matches = matchWords(query);
  return ({ symbol, name }) => matches(symbol) || matches(name);
}

export const filterTokens = <T extends Token>(tokens: T[], query: string): T[] =>
  tokens.filter(tokenFilterFunction(query));

export function chainFilterFunction(query: string): (chain: Chain) => boolean {
  if (!query.trim()) return () => true;
  const matches = matchWords(query);
  return ({ chainId, shortName, title, tokenStandard, name, protocol }) =>
    [chainId, shortName, title, tokenStandard, name, protocol].some(matches);
}

export const filterChains = <T extends Chain>(chains: T[], query: string): T[] =>
  chains.filter(chainFilterFunction(query));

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

/** The list in pieces of that size. It empties the list it is given: never hand it one from the store. */
export function createMultiDimensionArray<T>(list: T[], size: number): T[][] {
  const pieces: T[][] = [];
  while (list.length) pieces.push(list.splice(0, size));
  return pieces;
}

export const filterTruthy = <T>(list: T[]) => list.filter(Boolean) as Exclude<T, null | undefined | false | "" | 0>[];

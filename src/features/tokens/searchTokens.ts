import { checkIsAddress } from "~/core/evmAddress";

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

import type { CurrencyInfo } from "~/chains/catalogue/types";

export interface TokenListToken extends CurrencyInfo {
  /** Tokens of the user only: the id under which a logo may be known. */
  tokenOrCoinId?: string;
}

/** A list in the form in which token lists are published. */
export interface TokenList {
  name: string;
  timestamp: string;
  version?: { major: number; minor: number; patch: number };
  keywords: readonly string[];
  tags?: Readonly<Record<string, object>>;
  /** The order counts: the first token at an address wins. */
  tokens: readonly TokenListToken[];
}

/** One token an address, whatever its letter case: the first one, as it stands. */
export function removeDuplicates(tokens: readonly TokenListToken[]): TokenListToken[] {
  const taken = new Set<string>();
  return tokens.filter(({ address }) => {
    const key = address.toLowerCase();
    return !taken.has(key) && taken.add(key);
  });
}

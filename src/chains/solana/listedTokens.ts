interface ListedToken {
  name: string;
  symbol: string;
  decimals: number;
}

/** By the mint's address. Undefined until the list is loaded. */
export let SOLANA_TOKEN_LIST_MAP: ReadonlyMap<string, ListedToken> | undefined;

/** Loads the public token list, once. It is larger than all other code for this chain. */
export async function initSolanaTokenListMap(): Promise<ReadonlyMap<string, ListedToken>> {
  if (SOLANA_TOKEN_LIST_MAP) return SOLANA_TOKEN_LIST_MAP;
  const { SOLANA_TOKEN_LIST } = await import("~/data/tokens/lists/solanaPublic");
  SOLANA_TOKEN_LIST_MAP = new Map(SOLANA_TOKEN_LIST.tokens.map((token) => [token.address, token]));
  return SOLANA_TOKEN_LIST_MAP;
}

/** Waits for the list. Undefined for a token that is not on it. */
export const findListedToken = async (mint: string) => (await initSolanaTokenListMap()).get(mint);

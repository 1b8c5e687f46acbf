interface ListedToken {
  name: string;
  symbol: string;
  decimals: number;
}

/** By the mint's address. Nothing until the list has been asked for. */
export let SOLANA_TOKEN_LIST_MAP: ReadonlyMap<string, ListedToken> | undefined;

/** Loads the public token list, once: it is larger than all that knows the chain. */
export async function initSolanaTokenListMap(): Promise<ReadonlyMap<string, ListedToken>> {
  if (SOLANA_TOKEN_LIST_MAP) return SOLANA_TOKEN_LIST_MAP;
  const { SOLANA_TOKEN_LIST } = await import("~/data/tokens/lists/solanaPublic");
  SOLANA_TOKEN_LIST_MAP = new Map(SOLANA_TOKEN_LIST.tokens.map((token) => [token.address, token]));
  return SOLANA_TOKEN_LIST_MAP;
}

/** Waits for the list. Nothing for a token that is not on it. */
export const findListedToken = async (mint: string) => (await initSolanaTokenListMap()).get(mint);

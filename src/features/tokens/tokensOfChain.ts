import { useMemo } from "react";
import { useSelector } from "react-redux";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { type TokenData, useTokenData } from "~/data/tokens/load";
import { removeDuplicates, type TokenListToken } from "~/data/tokens/tokenList";
import { sameTokens, userTokensSelector } from "./userTokens";

function merge(chainIds: number[], userTokens: TokenListToken[], data: TokenData | undefined) {
  const lists = data?.defaultTokenListByChainId ?? {};
  const chains = chainIds.length ? chainIds : Object.keys(lists).map(Number);
  return removeDuplicates([
    ...chains.flatMap((chainId) => NATIVE_CURRENCY_BY_CHAIN_ID[chainId] ?? []),
    ...userTokens.filter(({ chainId }) => chains.includes(chainId)),
    ...chains.flatMap((chainId) => lists[chainId] ?? []),
  ]);
}

/**
 * The tokens of several chains, or of all that have a list: coins first, then the user's own tokens, then the known
 * ones, each address once. The list stays the same object until the chains or the set of the user's tokens change.
 */
export function useTokenListMultiChains(chainIds: readonly number[]) {
  const data = useTokenData();
  const userTokens = useSelector(userTokensSelector, sameTokens);
  const chains = JSON.stringify(chainIds);
  const tokenList = useMemo(() => merge(JSON.parse(chains), userTokens, data), [chains, userTokens, data]);
  return { tokenList };
}

/** The tokens of one chain. Its coin is always the first. */
export const useTokenList = (chainId: number) => useTokenListMultiChains([chainId]);

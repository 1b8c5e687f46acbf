import { useEffect, useRef, useState } from "react";
import type { ChainRecord } from "~/chains/catalogue/types";
import { checkIsTokenAddressMultichain } from "~/core/addresses";
import { chainOfAsset, searchMarket } from "~/features/tokens/searchMarket";
import type { MarketAsset } from "~/services/marketApi";
import { readState } from "~/store/access";
import { chainsSelector } from "~/store/dashboard/selectors";

export type FoundAsset = MarketAsset & { chain_info?: ChainRecord };

interface Search {
  query: string;
  page: number;
  found: FoundAsset[];
  isWaiting: boolean;
  hasMore: boolean;
}

const nothing: Search = { query: "", page: 0, found: [], isWaiting: false, hasMore: false };

/** A chain's own coin has no address. */
const isAsset = ({ token_id }: MarketAsset) => !token_id || checkIsTokenAddressMultichain(token_id);

const keyOf = ({ coin, token_id }: MarketAsset) => `${coin}_${token_id}`;

const withChain = (asset: MarketAsset): FoundAsset => ({
  ...asset,
  chain_info: chainOfAsset(asset, chainsSelector(readState())),
});

/** Looks for tokens on the market while the user types. An answer to an earlier text is dropped. */
export function useMarketSearch() {
  const [search, setSearch] = useState(nothing);
  const running = useRef<AbortController>(undefined);
  useEffect(() => () => running.current?.abort(), []);

  const ask = async (before: Search) => {
    running.current?.abort();
    running.current = new AbortController();
    const { signal } = running.current;
    const { query, found } = before;
    if (!query) return setSearch(nothing);
    setSearch({ ...before, isWaiting: true });

    const seen = new Set(found.map(keyOf));
    const isNew = (asset: MarketAsset) => isAsset(asset) && !seen.has(keyOf(asset));
    const answer = await searchMarket({ page: before.page + 1, size: 15, query }, isNew, { signal });
    if (signal.aborted) return;
    // Without an answer the same page is asked for again when the user scrolls on.
    if (!answer) return setSearch(before);
    const { page, hasMore } = answer;
    setSearch({ query, page, found: [...found, ...answer.found.map(withChain)], isWaiting: false, hasMore });
  };

  return {
    ...search,
    look: (query: string) => ask({ ...nothing, query }),
    lookFurther: () => search.hasMore && ask(search),
  };
}

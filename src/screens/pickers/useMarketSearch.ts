import { useMemo, useState } from "react";
import { COIN_TYPE_SUPPORT } from "~/chains/catalogue/slip44";
import type { ChainRecord } from "~/chains/catalogue/types";
import { checkIsTokenAddressMultichain } from "~/core/addresses";
import { latest } from "~/core/latest";
import { type MarketAsset, marketApi } from "~/services/marketApi";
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
const isAsset = (address: string) => !address || checkIsTokenAddressMultichain(address);

/** What of an answer this wallet could hold, without what an earlier page had. */
function usable(answer: MarketAsset[], known: FoundAsset[]): FoundAsset[] {
  const seen = new Set(known.map(({ coin, token_id }) => `${coin}_${token_id}`));
  const chains = chainsSelector(readState());
  return answer
    .filter(({ coin, token_id }) => COIN_TYPE_SUPPORT.includes(coin) && isAsset(token_id))
    .filter(({ coin, token_id }) => !seen.has(`${coin}_${token_id}`))
    .map((asset) => ({ ...asset, chain_info: chains.find(({ coin_type }) => coin_type === String(asset.coin)) }));
}

/** Looks for tokens on the market while somebody types. An answer to an earlier text is dropped. */
export function useMarketSearch() {
  const [search, setSearch] = useState(nothing);
  const asking = useMemo(latest, []);

  const ask = async (before: Search) => {
    const isWanted = asking();
    const { query, found } = before;
    if (!query) return setSearch(nothing);
    setSearch({ ...before, isWaiting: true });

    const page = before.page + 1;
    const { ok, data } = await marketApi.searchToken({ page, size: 15, query });
    if (!isWanted()) return;
    const answer = data?.data;
    // Without an answer the same page is asked for again when somebody scrolls on.
    if (!ok || !Array.isArray(answer)) return setSearch(before);
    const next = [...found, ...usable(answer, found)];
    setSearch({ query, page, found: next, isWaiting: false, hasMore: answer.length > 0 });
  };

  return {
    ...search,
    look: (query: string) => ask({ ...nothing, query }),
    lookFurther: () => search.hasMore && ask(search),
  };
}

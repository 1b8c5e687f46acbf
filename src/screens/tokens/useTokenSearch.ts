import { useEffect, useMemo, useRef, useState } from "react";
import type { ChainRecord } from "~/chains/catalogue/types";
import { checkIsTokenAddressMultichain } from "~/core/addresses";
import { constructTokenId } from "~/core/ids";
import { BY_RANK, keepLogos } from "~/features/tokens/marketLogos";
import { chainOfAsset, searchMarket } from "~/features/tokens/searchMarket";
import type { MarketAsset } from "~/services/marketApi";
import { readState } from "~/store/access";
import { chainsSelector } from "~/store/dashboard/selectors";
import { FIRST_PAGE } from "~/store/reactiveTransaction/paging";

/** A token of the market, or one that the wallet has a record of. */
export interface ListedToken extends MarketAsset {
  id: string;
  chain_info?: ChainRecord;
}

function toListed(asset: MarketAsset, chains: ChainRecord[]): ListedToken {
  const chain_info = chainOfAsset(asset, chains);
  return {
    ...asset,
    chain_info,
    id: constructTokenId(chain_info?.chainId ?? asset.coin, asset.token_id),
  };
}

const QUIET = 300;

/** How many tokens are asked for at a time. */
const PAGE_SIZE = 10;

/** The market's tokens, page by page, for what the user types. An answer to an earlier text changes nothing. */
export function useTokenSearch() {
  const [query, setQuery] = useState<string>();
  /** Each try is another one, also when it asks for the same page. */
  const [asked, setAsked] = useState({ page: FIRST_PAGE });
  const [found, setFound] = useState<ListedToken[]>([]);
  const [state, setState] = useState<"waiting" | "failed" | { next?: number }>("waiting");
  const first = useRef(true);

  useEffect(() => {
    const stop = new AbortController();
    const { page } = asked;
    const timer = setTimeout(
      async () => {
        const search = { page, size: PAGE_SIZE, query, sort_fields: BY_RANK };
        const isToken = ({ token_id }: MarketAsset) => checkIsTokenAddressMultichain(token_id);
        const answer = await searchMarket(search, isToken, { signal: stop.signal });
        if (stop.signal.aborted) return;
        setState(answer ? { next: answer.hasMore ? answer.page + 1 : undefined } : "failed");
        if (!answer) return;
        keepLogos(answer.found);
        const chains = chainsSelector(readState());
        const listed = answer.found.map((asset) => toListed(asset, chains));
        setFound((known) => (page === FIRST_PAGE ? listed : [...known, ...listed]));
      },
      first.current ? 0 : QUIET,
    );
    first.current = false;
    return () => {
      clearTimeout(timer);
      stop.abort();
    };
  }, [query, asked]);

  return useMemo(() => {
    const ask = (page: number) => {
      setState("waiting");
      setAsked({ page });
    };
    const next = typeof state === "object" ? state.next : undefined;
    return {
      query: query ?? "",
      found,
      isWaiting: state === "waiting",
      hasFailed: state === "failed",
      type(text: string) {
        setQuery(text);
        ask(FIRST_PAGE);
      },
      retry: () => ask(asked.page),
      lookFurther: next === undefined ? undefined : () => ask(next),
    };
  }, [query, found, state, asked]);
}

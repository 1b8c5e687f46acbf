/*
 * Searches the market's tokens for a typed text, with a pause between keys and one page at a time.
 * Typing sets the text and goes back to the first page, lookFurther raises the page, and a change
 * of either runs the one effect again. Its cleanup stops the timer and aborts the request before
 * the next run starts.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { COIN_TYPE_SUPPORT } from "~/chains/catalogue/slip44";
import type { ChainRecord } from "~/chains/catalogue/types";
import { checkIsTokenAddressMultichain } from "~/core/addresses";
import { getCheckSumAddress } from "~/core/evmAddress";
import { type MarketAsset, marketApi } from "~/services/marketApi";
import { readState, staticDispatch } from "~/store/access";
import { updateLogoCrypto } from "~/store/config/actions";
import { chainsSelector } from "~/store/dashboard/selectors";
import { FIRST_PAGE, OFFSET } from "~/store/transaction/paging";

/** A token of the market, or one that the wallet has a record of. */
export interface ListedToken extends MarketAsset {
  id: string;
  chain_info?: ChainRecord;
}

/** Of several chains with one coin type the first counts; Base goes by its own id. */
const chainOf = (coin: number, chains: ChainRecord[]) =>
  chains.find(({ coin_type, chainId }) => coin_type === String(coin) || chainId === coin);

/**
 * The id joins chain id and address, so one address on two chains gives two different rows.
 */
function toListed(asset: MarketAsset, chains: ChainRecord[]): ListedToken {
  const chain_info = chainOf(asset.coin, chains);
  return {
    ...asset,
    chain_info,
    id: `${chain_info?.chainId}_${getCheckSumAddress(asset.token_id, chain_info?.chainId)}`,
  };
}

const QUIET = 300;

/** A phrase or key that was pasted by mistake is nothing to ask a server for. */
async function isSecret(text: string) {
  // Any difference between the text and what withoutSecrets leaves of it counts as a secret.
  const { withoutSecrets } = await import("~/core/secrets");
  return withoutSecrets(text) !== text;
}

/** The market's tokens, page by page, for what somebody types. An answer to an earlier text changes nothing. */
export function useTokenSearch() {
  const [query, setQuery] = useState<string>();
  const [page, setPage] = useState(FIRST_PAGE);
  const [found, setFound] = useState<ListedToken[]>([]);
  const [hasMore, setHasMore] = useState(true);
  const [isWaiting, setIsWaiting] = useState(true);
  // The first search goes out without the 300 ms pause, as nobody is typing yet.
  const first = useRef(true);

  useEffect(() => {
    const stop = new AbortController();
    const ask = async () => {
      // Gives the shape of an empty page, so the code below clears the list and ends the paging
      // without a search request.
      if (query && (await isSecret(query))) return { ok: true, data: { data: [] } };
      const request = { page, size: OFFSET, query, sort_fields: ["rank", "-market_cap"] };
      return marketApi.searchToken(request, { signal: stop.signal });
    };
    const timer = setTimeout(
      async () => {
        const { ok, data } = await ask();
        // Checked after the wait, since a newer text may have come meanwhile and its list must not
        // be overwritten.
        if (stop.signal.aborted) return;
        // Comes before the check for failure, so a failed request ends the waiting too.
        setIsWaiting(false);
        if (!ok) return;
        const answer = Array.isArray(data?.data) ? data.data : [];
        // Counts the raw answer: a page whose tokens are all filtered out below does not end the
        // paging.
        setHasMore(answer.length > 0);
        const chains = chainsSelector(readState());
        const usable = answer.filter(
          ({ token_id, coin }) => checkIsTokenAddressMultichain(token_id) && COIN_TYPE_SUPPORT.includes(coin),
        );
        const logos = usable.flatMap(({ coin, token_id, logo }) => (logo ? [[`c${coin}_t${token_id}`, logo]] : []));
        if (logos.length) staticDispatch(updateLogoCrypto(Object.fromEntries(logos)));
        const listed = usable.map((asset) => toListed(asset, chains));
        setFound((known) => (page === FIRST_PAGE ? listed : [...known, ...listed]));
      },
      first.current ? 0 : QUIET,
    );
    first.current = false;
    return () => {
      clearTimeout(timer);
      stop.abort();
    };
  }, [query, page]);

  return useMemo(
    () => ({
      query: query ?? "",
      found,
      isWaiting,
      type(text: string) {
        setQuery(text);
        setPage(FIRST_PAGE);
        setIsWaiting(true);
      },
      lookFurther: hasMore && !isWaiting ? () => setPage((now) => now + 1) : undefined,
    }),
    [query, found, hasMore, isWaiting],
  );
}

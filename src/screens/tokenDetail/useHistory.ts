import { useCallback, useEffect, useLayoutEffect, useMemo, useRef } from "react";
import { useSelector } from "react-redux";
import { staticDispatch } from "~/store/access";
import { infoCoinOrTokenSelector } from "~/store/dashboard/selectors";
import { fetchTransactions, resetStateQuery } from "~/store/reactiveTransaction/actions";
import { BASE_QUERY, FIRST_PAGE, LIMIT } from "~/store/reactiveTransaction/paging";
import { reactiveStateQuerySelector, reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import type { OpenedAsset } from "./openedAsset";
import { newestFirst } from "./transferTexts";

/** Explorers lag behind the chain by about so many milliseconds. */
const LAG = 15_000;

/** What has happened to the main wallet's coin or token, page by page. */
export function useHistory({ chainId, address: tokenAddress = "", ...asset }: OpenedAsset) {
  const address = useSelector(mainWalletSelector)?.address ?? "";
  const transfers = useSelector((state: RootState) =>
    reactiveTransactionSelector(state, address, chainId, tokenAddress),
  );
  const { loading, canLoadMore, errorAt } = useSelector(reactiveStateQuerySelector);

  const lastPage = useRef(FIRST_PAGE);
  const ask = useCallback(
    (page: number) => {
      if (address) staticDispatch(fetchTransactions({ ...BASE_QUERY, address, chainId, tokenAddress, page }));
    },
    [address, chainId, tokenAddress],
  );

  const refresh = useCallback(() => {
    // The paging is one for all lists: what it says was said of another one, or of an earlier try.
    staticDispatch(resetStateQuery());
    lastPage.current = FIRST_PAGE;
    ask(FIRST_PAGE);
  }, [ask]);

  const loadMore = () => {
    const settled = transfers.filter(({ status }) => status !== "pending").length;
    const next = errorAt === lastPage.current ? lastPage.current : lastPage.current + 1;
    // What is held already needs no request, but a page that is held in part does: it would leave a gap.
    lastPage.current = Math.max(next, Math.floor(settled / LIMIT) + 1);
    ask(lastPage.current);
  };

  const open = useRef(() => {
    refresh();
    if (transfers.length) loadMore();
  });
  // Before the first picture, which would otherwise say for a moment that there is nothing.
  useLayoutEffect(() => open.current(), []);

  // What has moved a balance stands in the history, too: at once, or a little later. Another wallet may hold just as much.
  const balance = useSelector((state: RootState) => infoCoinOrTokenSelector(state, { ...asset, chainId })?.balance);
  const held = `${address} ${balance}`;
  const shown = useRef(held);
  useEffect(() => {
    if (shown.current === held) return;
    shown.current = held;
    refresh();
    const timer = setTimeout(refresh, LAG);
    return () => clearTimeout(timer);
  }, [held, refresh]);

  return {
    transfers: useMemo(() => [...transfers].sort(newestFirst), [transfers]),
    loading,
    hasFailed: errorAt !== null && !loading,
    refresh,
    loadMore: canLoadMore ? loadMore : undefined,
  };
}

import { useCallback, useEffect, useRef, useState } from "react";
import { useSelector } from "react-redux";
import { latest } from "~/core/latest";
import { authApi, type NotificationEntry } from "~/services/gatewayApi";
import { readState } from "~/store/access";
import { tokenR7QByAddressSelector } from "~/store/auth/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";

const FIRST_SIZE = 12;
const SIZE = 10;

/** What the maker has published for the main wallet, newest first, page by page. */
export function useNotifications() {
  const wallet = useSelector(mainWalletSelector)?.addressVYN ?? "";
  const [asking] = useState(latest);
  const size = useRef(FIRST_SIZE);
  const [entries, setEntries] = useState<NotificationEntry[]>([]);
  /** The page to ask for next; none after the last one. */
  const [next, setNext] = useState<number | undefined>(1);
  const [state, setState] = useState<"loading" | "ready" | "failed">("loading");

  const ask = useCallback(
    async (page: number, wanted = size.current) => {
      const isNewest = asking();
      setState("loading");
      const token = tokenR7QByAddressSelector(wallet)(readState());
      const { ok, data } = await authApi.listNotification({ wallet, page, size: wanted }, token);
      if (!isNewest()) return;
      const { pagination, page_data: found = [] } = data ?? {};
      if (!ok || !pagination) return setState("failed");
      size.current = wanted;
      setEntries((known) => (pagination.page === 1 ? found : [...known, ...found]));
      setNext(pagination.total_page > pagination.page ? pagination.page + 1 : undefined);
      setState("ready");
    },
    [wallet, asking],
  );
  useEffect(() => {
    ask(1);
  }, [ask]);

  return {
    entries,
    isLoading: state === "loading",
    hasFailed: state === "failed",
    // A page that has failed is asked for again when the user comes back to the end.
    loadMore: next && state !== "loading" ? () => ask(next) : undefined,
    retry: () => ask(next ?? 1),
    refresh: () => ask(1, SIZE),
  };
}

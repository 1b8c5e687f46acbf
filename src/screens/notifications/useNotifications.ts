import { useRef } from "react";
import { useSelector } from "react-redux";
import { usePages } from "~/components/usePages";
import { authApi, type NotificationEntry } from "~/services/gatewayApi";
import { readState } from "~/store/access";
import { tokenR7QByAddressSelector } from "~/store/auth/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";

const FIRST_SIZE = 12;
const SIZE = 10;

/** What the maker has published for the main wallet, newest first, page by page. */
export function useNotifications() {
  const wallet = useSelector(mainWalletSelector)?.addressVYN ?? "";
  const size = useRef(FIRST_SIZE);
  const { refresh, ...pages } = usePages({
    idOf: ({ id }: NotificationEntry) => String(id),
    async ask(page) {
      const token = tokenR7QByAddressSelector(wallet)(readState());
      const { ok, data } = await authApi.listNotification({ wallet, page, size: size.current }, token);
      if (!data?.pagination) return { ok: false };
      return { ok, data: { ...data, isLast: page >= data.pagination.total_page } };
    },
  });
  return {
    ...pages,
    refresh() {
      size.current = SIZE;
      refresh();
    },
  };
}

import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { authApi, type NotificationEntry } from "~/services/gatewayApi";
import { createTestStore } from "~/store/testStore";
import { useNotifications } from "./useNotifications";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

test("news that are published while somebody scrolls do not bring others twice", async () => {
  const { store } = await createTestStore({ state: {} });
  const published = Array.from({ length: 30 }, (_, at) => ({ id: 30 - at }) as NotificationEntry);
  const asked = vi.spyOn(authApi, "listNotification").mockImplementation(async ({ page, size }) => ({
    ok: true,
    data: {
      pagination: { page, total_page: Math.ceil(published.length / size) },
      page_data: published.slice((page - 1) * size, page * size),
    },
  }));
  let news: ReturnType<typeof useNotifications> | undefined;
  function Screen() {
    news = useNotifications();
    return null;
  }
  const close = mount(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  const ids = () => news?.rows.map(({ id }) => id);
  const downFrom = (first: number, last: number) => Array.from({ length: first - last + 1 }, (_, at) => first - at);
  await vi.waitFor(() => expect(ids()).toEqual(downFrom(30, 19)));

  published.unshift({ id: 32 } as NotificationEntry, { id: 31 } as NotificationEntry);
  news?.loadMore?.();
  await vi.waitFor(() => expect(ids()).toEqual(downFrom(30, 9)));
  news?.loadMore?.();
  await vi.waitFor(() => expect(ids()).toEqual(downFrom(30, 1)));
  expect(news?.loadMore).toBeUndefined();

  news?.refresh();
  await vi.waitFor(() => expect(ids()).toEqual(downFrom(32, 23)));
  expect(asked.mock.calls.map(([{ page, size }]) => [page, size])).toEqual([
    [1, 12],
    [2, 12],
    [3, 12],
    [1, 10],
  ]);
  close();
});

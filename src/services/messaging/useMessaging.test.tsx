import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { notifications } from "~/platform/notifications";
import { mount } from "~/platform/testing/mount";
import { createTestStore } from "~/store/testStore";
import { useMessaging } from "./useMessaging";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

function Screen() {
  useMessaging();
  return null;
}

test("pushes move to another token that the phone has got since the last start", async () => {
  const { store } = await createTestStore({ state: { config: { fcmToken: "old" } } });
  let tell = (_token: string) => {};
  vi.spyOn(notifications, "allow").mockResolvedValue(true);
  vi.spyOn(notifications, "onToken").mockImplementation((changed) => {
    tell = changed;
    return () => {};
  });
  // The phone answers the question first, then tells everyone.
  vi.spyOn(notifications, "token").mockImplementation(async () => {
    setTimeout(() => tell("new"));
    return "new";
  });
  const close = mount(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  await vi.waitFor(() => expect(store.getState().config.fcmToken).toBe("new"));
  close();
});

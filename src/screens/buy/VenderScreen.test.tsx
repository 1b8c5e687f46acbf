/*
 * Checks that without its key the purchase screen renders an explanation instead of the shop.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { createTestStore } from "~/store/testStore";
import VenderScreen from "./VenderScreen";

// Hoisted above the imports, because `VenderScreen` reads its settings while its module loads.
vi.hoisted(() => vi.stubEnv("EXPO_PUBLIC_PUBLIC_KEY_MOONPAY", ""));

test("a build without the shop's key says so, and opens no shop", async () => {
  const { store } = await createTestStore({});
  const screen = renderToStaticMarkup(
    <Provider store={store}>
      <VenderScreen />
    </Provider>,
  );
  expect(screen).toContain("This build has no PUBLIC_KEY_MOONPAY.");
  expect(screen).not.toContain("<iframe");
});

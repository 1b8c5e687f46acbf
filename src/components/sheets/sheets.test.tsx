/*
 * Checks how layers over the screens are stacked, closed and held back. The first two tests open
 * sheets from plain code and draw the host to markup to see what is shown. The third mounts a
 * sheet inside a made-up navigation context and reads the layers directly. They all share the one
 * list of layers in the module, so each has to allow for what an earlier one left there.
 */
import { NavigationContext } from "@react-navigation/native";
import { createRef } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { legacy_createStore as createStore } from "redux";
import { expect, test, vi } from "vitest";
import "~/i18n/index";
import { sleeper } from "~/core/async";
import { mount } from "~/platform/testing/mount";
import { lockLayers, readLayers } from "./layers";
import { Sheet, type SheetHandle } from "./Sheet";
import { SheetHost } from "./SheetHost";
import { hideSheet, showSheet } from "./showSheet";
import { showSystemAlert } from "./systemDialogs";

const store = createStore(() => ({ config: { theme: "light" } }));
const screen = () =>
  renderToStaticMarkup(
    <Provider store={store}>
      <SheetHost />
    </Provider>,
  );

test("what is opened later lies on top, and closing twice changes nothing", () => {
  showSheet("action-send-sheet");
  const close = showSystemAlert("Warning", "Enter a name");
  expect(screen()).toMatch(/Paste from clipboard.*Enter a name/s);

  // Closing draws the alert anew as a fresh layer object. If the second call did so again, or the
  // sheet's closing touched other layers, the object at index 1 would no longer be the one
  // remembered here.
  close();
  const closing = readLayers();
  close();
  hideSheet("action-send-sheet");
  hideSheet("action-send-sheet");
  expect(readLayers()[1]).toBe(closing[1]);
});

test("what is opened while the lock is shown waits behind it", () => {
  lockLayers(true);
  const close = showSystemAlert("Pay twice the fee?");
  expect(screen()).not.toContain("Pay twice the fee?");
  lockLayers(false);
  expect(screen()).toContain("Pay twice the fee?");
  close();
});

test("a sheet that is opened behind another screen, such as the lock, waits there", async () => {
  let isFocused = false;
  const focused = new Set<() => void>();
  const addListener = (event: string, changed: () => void) => {
    if (event === "focus") focused.add(changed);
    return () => {};
  };
  const sheet = createRef<SheetHandle>();
  const close = mount(
    <NavigationContext.Provider value={{ isFocused: () => isFocused, addListener } as never}>
      <Sheet ref={sheet}>Failed</Sheet>
    </NavigationContext.Provider>,
  );
  // By then it has looked whether its screen is shown.
  await vi.waitFor(() => expect(focused.size).toBeGreaterThan(0));
  // Those of the last test may still go.
  const before = new Set(readLayers().map(({ id }) => id));
  const shown = () => readLayers().filter(({ id }) => !before.has(id));
  sheet.current?.showModal();
  // Time for a wrongly opened layer to turn up; without the wait, the check for none could pass
  // too early.
  await sleeper(20);
  expect(shown()).toHaveLength(0);

  // The answer of `isFocused` changes before the listeners are told, so that one that asks again
  // gets the new state.
  isFocused = true;
  for (const tell of focused) tell();
  await vi.waitFor(() => expect(shown()).toHaveLength(1));
  close();
});

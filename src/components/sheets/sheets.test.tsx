import { NavigationContext } from "@react-navigation/native";
import { createRef } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { legacy_createStore as createStore } from "redux";
import { expect, test, vi } from "vitest";
import "~/i18n/index";
import { sleeper } from "~/core/async";
import { mount } from "~/platform/testing/mount";
import { readLayers } from "./layers";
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

  close();
  const closing = readLayers();
  close();
  hideSheet("action-send-sheet");
  hideSheet("action-send-sheet");
  expect(readLayers()[1]).toBe(closing[1]);
});

test("a sheet that is opened behind another screen, such as the lock, waits there", async () => {
  let isFocused = false;
  let tell = () => {};
  const addListener = (_event: string, changed: () => void) => {
    tell = changed;
    return () => {};
  };
  const sheet = createRef<SheetHandle>();
  const close = mount(
    <NavigationContext.Provider value={{ isFocused: () => isFocused, addListener } as never}>
      <Sheet ref={sheet}>Failed</Sheet>
    </NavigationContext.Provider>,
  );
  await vi.waitFor(() => expect(sheet.current).toBeTruthy());
  const before = readLayers().length;
  sheet.current?.showModal();
  await sleeper(20);
  expect(readLayers()).toHaveLength(before);

  isFocused = true;
  tell();
  await vi.waitFor(() => expect(readLayers()).toHaveLength(before + 1));
  close();
});

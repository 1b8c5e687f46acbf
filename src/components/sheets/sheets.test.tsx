import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { legacy_createStore as createStore } from "redux";
import { expect, test } from "vitest";
import "~/i18n/index";
import { readLayers } from "./layers";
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

import { expect, test } from "vitest";
import { play } from "../testReducer";
import {
  addTrustedDappInject,
  bookmarkTabAction,
  clearHistoryBrowserAction,
  closeAllTabAction,
  closeTabAction,
  newTabAction,
  removeBookmarkTabAction,
  removeHistoryItemAction,
  setActiveTabAction,
  updateTabAction,
} from "./actions";
import { browserReducer } from "./reducer";

const tab = (id: string, url = id, date = 0) => ({ id, url, date });

test("tabs open at the end, come to the front and stay there when closed", () => {
  const opened = play(browserReducer, [newTabAction(tab("a")), newTabAction(tab("b")), newTabAction(tab("c"))]);
  const closed = play(browserReducer, [closeTabAction("b"), closeTabAction("c")], opened);
  expect(closed).toMatchObject({ tabs: ["a"], detailTabs: { a: tab("a") }, activeTab: tab("c") });
  expect(closed.history).toHaveLength(3);
  expect(play(browserReducer, [closeAllTabAction()], closed)).toMatchObject({
    tabs: [],
    detailTabs: {},
    activeTab: undefined,
  });
});

test("a tab has one visit for each page it showed, with the latest date", () => {
  const visited = play(browserReducer, [
    newTabAction(tab("t", "A", 1)),
    updateTabAction(tab("t", "B", 2)),
    updateTabAction(tab("t", "A", 3)),
  ]);
  expect(visited.history).toEqual([tab("t", "A", 3), tab("t", "B", 2)]);

  const picked = play(
    browserReducer,
    [removeHistoryItemAction(tab("t", "A")), setActiveTabAction(tab("t", "A", 4))],
    visited,
  );
  expect(picked.history).toEqual([tab("t", "B", 2)]);
  const afterClearing = play(
    browserReducer,
    [clearHistoryBrowserAction(), setActiveTabAction(tab("t", "A", 5))],
    picked,
  );
  expect(afterClearing.history).toEqual([tab("t", "A", 5)]);
});

test("a page leaves the bookmarks whichever tab it came from; a host is connected once for each wallet", () => {
  const state = play(browserReducer, [
    bookmarkTabAction(tab("a", "X")),
    bookmarkTabAction(tab("b", "X")),
    bookmarkTabAction(tab("a", "Y")),
    removeBookmarkTabAction(tab("c", "X")),
    addTrustedDappInject("0xA", "x.example"),
    addTrustedDappInject("0xA", "x.example"),
    addTrustedDappInject("0xB", "x.example"),
  ]);
  expect(state.bookmarks).toEqual([tab("a", "Y")]);
  expect(state.trusted_dapp).toEqual({ "0xA": ["x.example"], "0xB": ["x.example"] });
});

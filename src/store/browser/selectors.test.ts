import { expect, test } from "vitest";
import { buildConfig } from "~/platform/config";
import type { RootState } from "../types";
import { historySelector } from "./historyByDay";
import { bookmarkSeletor, filterDapps, sectionDappsSelector } from "./selectors";
import { type BrowserState, initialState } from "./state";

const stateOf = (browser: Partial<BrowserState>) => ({ browser: { ...initialState, ...browser } }) as RootState;
const dapp = (name: string, category: string) => ({ name, category, logo: "", description: "", url: "" });

test("the history is told by days, the newest first", () => {
  const visit = (id: string, ...at: [number, number, number, number]) => ({
    id,
    url: id,
    date: new Date(2024, ...at).getTime(),
  });
  const history = [visit("late", 4, 1, 23, 59), visit("early", 4, 2, 0, 1), visit("evening", 4, 2, 20, 0)];
  const sections = historySelector(stateOf({ history }));
  expect(sections.map(({ title, order, data }) => [title, order, data.map(({ id }) => id)])).toEqual([
    ["02/05/2024", 0, ["evening", "early"]],
    ["01/05/2024", 1, ["late"]],
  ]);
});

test("the catalogue keeps its order, in rows of two, and is searched by name", () => {
  const dapps = [dapp("One", "A"), dapp("Two", "A"), dapp("Three", "A"), dapp("Four", "B"), dapp("Five", "A")];
  const sections = sectionDappsSelector(stateOf({ dapps }));
  const shown = (list: typeof sections) =>
    list.map(({ title, data }) => [title, ...data[0].map((row) => row.map(({ name }) => name).join("+"))]);
  expect(shown(sections)).toEqual([
    ["A", "One+Two", "Three"],
    ["B", "Four"],
    ["A", "Five"],
  ]);
  expect(shown(filterDapps(sections, " E "))).toEqual([
    ["A", "One+Three"],
    ["A", "Five"],
  ]);
});

test("the launchpad alone is no favourite", () => {
  const [launchpad, own] = [buildConfig.LAUNCHPAD_URL, "https://a.example/"].map((url) => ({ id: url, url, date: 0 }));
  const favourites = (...bookmarks: (typeof launchpad)[]) =>
    bookmarkSeletor(stateOf({ bookmarks: bookmarks as BrowserState["bookmarks"] }));
  expect(favourites(launchpad)).toEqual([]);
  expect(favourites(launchpad, own)).toHaveLength(2);
});

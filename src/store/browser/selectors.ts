import { buildConfig } from "~/platform/config";
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import type { RootState } from "../types";
import type { Dapp } from "./state";

/** A category of the catalogue. Its dapps come in rows of two. */
export interface DappSection {
  title: string;
  data: [Dapp[][]];
}

const browserOf = (state: RootState) => state.browser;

export const tabsSelector = createFieldSelector((state) => state.browser.tabs);
export const activeTabSeletor = createFieldSelector((state) => state.browser.activeTab);
export const dappsSelector = createFieldSelector((state) => state.browser.dapps);

export const tabsDetailSelector = createAppSelector([browserOf], ({ tabs, detailTabs }) =>
  tabs.flatMap((id) => detailTabs[id] ?? []),
);

/** The launchpad is always in the list: alone it does not count as a favourite. */
export const bookmarkSeletor = createAppSelector([(state: RootState) => state.browser.bookmarks], (bookmarks) =>
  bookmarks.length === 1 && bookmarks[0]?.url === buildConfig.LAUNCHPAD_URL ? [] : bookmarks,
);

const inRowsOfTwo = (dapps: Dapp[]) => dapps.flatMap((_, at) => (at % 2 ? [] : [dapps.slice(at, at + 2)]));

/** The catalogue in its own order: a category that comes back later gets a second section. */
export const sectionDappsSelector = createAppSelector([dappsSelector], (dapps): DappSection[] => {
  const sections: { title: string; dapps: Dapp[] }[] = [];
  for (const dapp of dapps) {
    const last = sections.at(-1);
    if (last && last.title === dapp.category) last.dapps.push(dapp);
    else sections.push({ title: dapp.category, dapps: [dapp] });
  }
  return sections.map(({ title, dapps: own }) => ({ title, data: [inRowsOfTwo(own)] }));
});

/** The sections with the dapps whose name has these words in it, in any letter case. */
export function filterDapps(sections: DappSection[], words: string): DappSection[] {
  const wanted = words.trim().toLowerCase();
  return sections.flatMap(({ title, data }) => {
    const found = data[0].flat().filter(({ name }) => name?.toLowerCase().includes(wanted));
    return found.length ? { title, data: [inRowsOfTwo(found)] } : [];
  });
}

// Agreed names that nothing in the app calls

export const chainIdDappInjectedSelector = createFieldSelector((state) => state.browser.chainIdInDapp);

const mainAddress = (state: RootState) => state.wallet.info?.address ?? "";

/** The hosts that the main wallet is connected to, under its EVM address. */
export const trustedDappInjectSelector = createAppSelector(
  [mainAddress, (state: RootState) => state.browser.trusted_dapp],
  (address, trusted): Record<string, string[]> => ({ [address]: trusted[address] ?? [] }),
);

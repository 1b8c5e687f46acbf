import { ChainId } from "~/core/chainIds";

/** An entry of the dapp catalogue, as the backend sends it. */
export interface Dapp {
  name: string;
  logo: string;
  description: string;
  url: string;
  category: string;
}

/** An open tab, a page visited or a bookmark. The latter two keep the id of the tab they were taken from. */
export interface BrowserTab extends Partial<Dapp> {
  id: string;
  url: string;
  /** Milliseconds, in whole seconds. */
  date: number;
  title?: string;
  icon?: string;
  previewImage?: string;
}

export interface BrowserState {
  dapps: Dapp[];
  bookmarks: BrowserTab[];
  history: BrowserTab[];
  /** Ids of the open tabs. */
  tabs: string[];
  detailTabs: Record<string, BrowserTab>;
  activeTab?: BrowserTab;
  /** By a wallet's EVM address: the hosts whose pages it is connected to. */
  trusted_dapp: Record<string, string[]>;
  /** The EVM chain that pages see. */
  chainIdInDapp: number;
}

export const initialState: BrowserState = {
  dapps: [],
  bookmarks: [],
  history: [],
  tabs: [],
  detailTabs: {},
  activeTab: undefined,
  trusted_dapp: {},
  chainIdInDapp: ChainId.BSCMAINNET,
};

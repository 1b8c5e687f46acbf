import type { resetWallet } from "../auth/actions";
import type { BrowserTab, Dapp } from "./state";

export const NEW_TAB = "NEW_TAB";
export const UPDATE_TAB = "UPDATE_TAB";
export const SET_ACTIVE_TAB = "SET_ACTIVE_TAB";
export const CLOSE_TAB = "CLOSE_TAB";
export const CLOSE_ALL_TAB = "CLOSE_ALL_TAB";
export const BOOKMARK = "BOOKMARK";
export const REMOVE_BOOKMARK = "REMOVE_BOOKMARK";
export const CLEAR_HISTORY = "CLEAR_HISTORY";
export const REMOVE_HISTORY_ITEM = "REMOVE_HISTORY_ITEM";
export const FETCH_LIST_DAPP = "FETCH_LIST_DAPP";
export const FETCH_LIST_DAPP_SUCCESS = "FETCH_LIST_DAPP_SUCCESS";
export const ADD_TRUSTED_DAPP = "ADD_TRUSTED_DAPP";
export const REMOVE_TRUSTED_DAPP = "REMOVE_TRUSTED_DAPP";
export const UPDATE_CHAINID_DAPP_INJECTED = "UPDATE_CHAINID_DAPP_INJECTED";

/** The tab comes with a fresh id and the current date. */
export const newTabAction = (data: BrowserTab) => ({ type: NEW_TAB, payload: { data } }) as const;

export const updateTabAction = (data: BrowserTab) => ({ type: UPDATE_TAB, payload: { data } }) as const;

export const setActiveTabAction = (data: BrowserTab) => ({ type: SET_ACTIVE_TAB, payload: { data } }) as const;

export const closeTabAction = (data: string) => ({ type: CLOSE_TAB, payload: { data } }) as const;

export const closeAllTabAction = () => ({ type: CLOSE_ALL_TAB }) as const;

export const bookmarkTabAction = (data: BrowserTab) => ({ type: BOOKMARK, payload: { data } }) as const;

/** Removes every bookmark of the page, whichever tab it came from. */
export const removeBookmarkTabAction = (data: BrowserTab) => ({ type: REMOVE_BOOKMARK, payload: { data } }) as const;

export const clearHistoryBrowserAction = () => ({ type: CLEAR_HISTORY }) as const;

export const removeHistoryItemAction = (data: BrowserTab) =>
  ({ type: REMOVE_HISTORY_ITEM, payload: { data } }) as const;

/** Asks the workflows for the dapp catalogue. */
export const fetchListDapp = () => ({ type: FETCH_LIST_DAPP }) as const;

export const fetchListDappSuccess = (data: Dapp[]) => ({ type: FETCH_LIST_DAPP_SUCCESS, payload: { data } }) as const;

/** A page's host has been connected to the wallet with this EVM address. */
export const addTrustedDappInject = (address: string, hostname: string) =>
  ({ type: ADD_TRUSTED_DAPP, payload: { data: { address, hostname } } }) as const;

/** The wallet's owner ends that, for one host or, without any, for all. */
export const removeTrustedDappInject = (address: string, hostname?: string) =>
  ({ type: REMOVE_TRUSTED_DAPP, payload: { data: { address, hostname } } }) as const;

/** The EVM chain that pages see. */
export const updateChainId = (chainId: number) =>
  ({ type: UPDATE_CHAINID_DAPP_INJECTED, payload: { chainId } }) as const;

export type BrowserAction = ReturnType<
  | typeof resetWallet
  | typeof newTabAction
  | typeof updateTabAction
  | typeof setActiveTabAction
  | typeof closeTabAction
  | typeof closeAllTabAction
  | typeof bookmarkTabAction
  | typeof removeBookmarkTabAction
  | typeof clearHistoryBrowserAction
  | typeof removeHistoryItemAction
  | typeof fetchListDappSuccess
  | typeof addTrustedDappInject
  | typeof removeTrustedDappInject
  | typeof updateChainId
>;

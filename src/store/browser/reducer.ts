import { RESTORE_WALLET } from "../auth/actions";
import {
  ADD_TRUSTED_DAPP,
  BOOKMARK,
  type BrowserAction,
  CLEAR_HISTORY,
  CLOSE_ALL_TAB,
  CLOSE_TAB,
  FETCH_LIST_DAPP_SUCCESS,
  NEW_TAB,
  REMOVE_BOOKMARK,
  REMOVE_HISTORY_ITEM,
  REMOVE_TRUSTED_DAPP,
  SET_ACTIVE_TAB,
  UPDATE_CHAINID_DAPP_INJECTED,
  UPDATE_TAB,
} from "./actions";
import { type BrowserState, type BrowserTab, initialState } from "./state";

const isSamePage = (a: BrowserTab) => (b: BrowserTab) => a.id === b.id && a.url === b.url;

export function browserReducer(state = initialState, action: BrowserAction): BrowserState {
  switch (action.type) {
    case NEW_TAB: {
      const tab = action.payload.data;
      return {
        ...state,
        tabs: [...new Set([...state.tabs, tab.id])],
        detailTabs: { ...state.detailTabs, [tab.id]: tab },
        activeTab: tab,
        history: [...state.history, tab],
      };
    }
    case UPDATE_TAB:
    case SET_ACTIVE_TAB: {
      const tab = action.payload.data;
      const isSame = isSamePage(tab);
      const isNavigation = action.type === UPDATE_TAB;
      // Picking a tab is no new visit, unless the history has been emptied since.
      const isVisit = state.history.length === 0 || (isNavigation && !state.history.some(isSame));
      return {
        ...state,
        detailTabs: isNavigation ? { ...state.detailTabs, [tab.id]: tab } : state.detailTabs,
        activeTab: tab,
        history: isVisit ? [...state.history, tab] : state.history.map((visit) => (isSame(visit) ? tab : visit)),
      };
    }
    case CLOSE_TAB: {
      // The page in front stays there until another one is chosen.
      const { [action.payload.data]: closed, ...detailTabs } = state.detailTabs;
      return { ...state, tabs: state.tabs.filter((id) => id !== action.payload.data), detailTabs };
    }
    case CLOSE_ALL_TAB:
      return { ...state, tabs: [], detailTabs: {}, activeTab: undefined };
    case BOOKMARK:
      return { ...state, bookmarks: [...state.bookmarks, action.payload.data] };
    case REMOVE_BOOKMARK: {
      const { url } = action.payload.data;
      return { ...state, bookmarks: state.bookmarks.filter((bookmark) => bookmark.url !== url) };
    }
    case CLEAR_HISTORY:
      return { ...state, history: [] };
    case REMOVE_HISTORY_ITEM: {
      const isRemoved = isSamePage(action.payload.data);
      return { ...state, history: state.history.filter((visit) => !isRemoved(visit)) };
    }
    case FETCH_LIST_DAPP_SUCCESS:
      return { ...state, dapps: action.payload.data };
    case ADD_TRUSTED_DAPP: {
      const { address, hostname } = action.payload.data;
      const hosts = [...new Set([...(state.trusted_dapp[address] ?? []), hostname])];
      return { ...state, trusted_dapp: { ...state.trusted_dapp, [address]: hosts } };
    }
    case REMOVE_TRUSTED_DAPP: {
      const { address, hostname } = action.payload.data;
      const hosts = (state.trusted_dapp[address] ?? []).filter((host) => hostname && host !== hostname);
      return { ...state, trusted_dapp: { ...state.trusted_dapp, [address]: hosts } };
    }
    case UPDATE_CHAINID_DAPP_INJECTED:
      return { ...state, chainIdInDapp: action.payload.chainId };
    case RESTORE_WALLET:
      return { ...initialState, dapps: state.dapps };
    default:
      return state;
  }
}

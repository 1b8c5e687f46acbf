/*
 * Keeps the main wallet, the list of wallets, the contacts and the PIN mark. The main wallet is
 * stored as a copy beside the list, not as a reference into it, so cases that change a wallet have
 * to keep both in step. Each case builds new objects instead of changing the given state.
 */
import { RESTORE_WALLET } from "../auth/actions";
import {
  ADD_NEW_CONTACT,
  CHOOSE_MAIN_WALLET,
  CLEAR_TMP_WALLET,
  DELETE_CONTACT,
  DELETE_WALLET,
  SET_INFO_WALLET,
  SET_PIN_CODE_WALLET,
  SET_TMP_WALLET,
  SUCCESS_ADD_OTHER_WALLET,
  UPDATE_CONTACT,
  UPDATE_INFO_WALLET,
  UPDATE_LIST_WALLET,
  type WalletAction,
} from "./actions";
import { initialState, type WalletInfo, type WalletState } from "./state";

/**
 * Appends a wallet unless its address is listed. A known one keeps its old entry, even if the new
 * record differs.
 */
const withWallet = (list: WalletInfo[], wallet: WalletInfo) =>
  list.some(({ address }) => address === wallet.address) ? list : [...list, wallet];

export function walletReducer(state = initialState, action: WalletAction): WalletState {
  switch (action.type) {
    case SET_INFO_WALLET: {
      const wallet = action.payload.data;
      // Without an array the lookup in the list would throw, so the action is dropped whole.
      if (!Array.isArray(state.listWallet)) return state;
      // Merged, not replaced: a `dayLock` of 3 in the old main record survives a new record that
      // lacks the field.
      return { ...state, info: { ...state.info, ...wallet }, listWallet: withWallet(state.listWallet, wallet) };
    }
    case UPDATE_INFO_WALLET: {
      const wallet = action.payload.data;
      return {
        ...state,
        info: state.info?.address === wallet.address ? wallet : state.info,
        listWallet: state.listWallet.map((known) => (known.address === wallet.address ? wallet : known)),
      };
    }
    case SUCCESS_ADD_OTHER_WALLET: {
      const wallet = action.payload.data;
      // Unlike the first wallet, this one replaces the main record outright, so nothing of the
      // previous wallet leaks into it.
      return { ...state, info: wallet, listWallet: withWallet(state.listWallet, wallet), tmpWallet: undefined };
    }
    case CHOOSE_MAIN_WALLET:
      return { ...state, info: action.payload.data };
    case UPDATE_LIST_WALLET:
      return { ...state, listWallet: action.payload.data };
    case DELETE_WALLET:
      return { ...state, info: undefined, listWallet: [] };
    case SET_PIN_CODE_WALLET:
      return { ...state, isSetupPincode: true };
    case SET_TMP_WALLET:
      return { ...state, tmpWallet: action.payload.data };
    case CLEAR_TMP_WALLET:
      return { ...state, tmpWallet: undefined };
    case ADD_NEW_CONTACT:
      return { ...state, contacts: [...state.contacts, action.payload.data] };
    case UPDATE_CONTACT: {
      const contact = action.payload.data;
      return { ...state, contacts: state.contacts.map((known) => (known.id === contact.id ? contact : known)) };
    }
    case DELETE_CONTACT: {
      const id = action.payload.data;
      return { ...state, contacts: state.contacts.filter((known) => known.id !== id) };
    }
    case RESTORE_WALLET:
      // Contacts and the PIN mark go as well, unlike with `DELETE_WALLET`.
      return initialState;
    default:
      return state;
  }
}

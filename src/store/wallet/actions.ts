/*
 * Defines the messages that change the wallet slice, plus one that merely starts the wallet
 * workflow. Payloads hold public wallet records or contacts, and the reducer matches wallets by
 * `address` and contacts by `id`. Setting the first wallet, adding a further one and asking for a
 * migration also make the workflow derive addresses that are lacking; its results come back
 * through `updateInfoWallet`.
 */
import type { resetWallet } from "../auth/actions";
import type { Contact, WalletInfo } from "./state";

export const SET_INFO_WALLET = "SET_INFO_WALLET";
export const UPDATE_INFO_WALLET = "UPDATE_INFO_WALLET";
export const SUCCESS_ADD_OTHER_WALLET = "SUCCESS_ADD_OTHER_WALLET";
export const CHOOSE_MAIN_WALLET = "CHOOSE_MAIN_WALLET";
export const UPDATE_LIST_WALLET = "UPDATE_LIST_WALLET";
export const DELETE_WALLET = "DELETE_WALLET";
export const SET_PIN_CODE_WALLET = "SET_PIN_CODE_WALLET";
export const SET_TMP_WALLET = "SET_TMP_WALLET";
export const CLEAR_TMP_WALLET = "CLEAR_TMP_WALLET";
export const MIGRATION_WALLET = "MIGRATION_WALLET";
export const ADD_NEW_CONTACT = "ADD_NEW_CONTACT";
export const UPDATE_CONTACT = "UPDATE_CONTACT";
export const DELETE_CONTACT = "DELETE_CONTACT";

/** The first wallet of this device. Further ones come through `addOtherWallet`. */
export const setInfoWallet = (data: WalletInfo) => ({ type: SET_INFO_WALLET, payload: { data } }) as const;

/**
 * Replaces the record with the same address, so pass a complete one: fields left out are lost. An
 * unknown address changes no wallet.
 */
export const updateInfoWallet = (data: WalletInfo) => ({ type: UPDATE_INFO_WALLET, payload: { data } }) as const;

/** A further wallet, which becomes the main one. */
export const addOtherWallet = (data: WalletInfo) => ({ type: SUCCESS_ADD_OTHER_WALLET, payload: { data } }) as const;

/**
 * Sets the main wallet without adding it to the list, so it should be listed already.
 */
export const chooseMainWallet = (data: WalletInfo) => ({ type: CHOOSE_MAIN_WALLET, payload: { data } }) as const;

/**
 * Leaves the main wallet alone. To delete that one, send the shortened list and then
 * `chooseMainWallet`.
 */
export const updateListWallet = (data: WalletInfo[]) => ({ type: UPDATE_LIST_WALLET, payload: { data } }) as const;

/** Forgets every wallet. Contacts and the PIN mark stay. */
export const deleteInfoWallet = () => ({ type: DELETE_WALLET }) as const;

export const setPinCodeWallet = () => ({ type: SET_PIN_CODE_WALLET }) as const;

export const clearTmpWallet = () => ({ type: CLEAR_TMP_WALLET }) as const;

/** Asks the workflows to fill in the chain addresses that the main wallet lacks. */
export const migrationWallet = () => ({ type: MIGRATION_WALLET }) as const;

/**
 * Appended without a look at existing ids, so the caller has to bring a fresh one.
 */
export const addNewContact = (data: Contact) => ({ type: ADD_NEW_CONTACT, payload: { data } }) as const;

export const updateContact = (data: Contact) => ({ type: UPDATE_CONTACT, payload: { data } }) as const;

/**
 * Here `data` is the bare id, not a contact.
 */
export const deleteContact = (id: string) => ({ type: DELETE_CONTACT, payload: { data: id } }) as const;

/**
 * `migrationWallet` is absent because only the workflow reacts to it; `resetWallet` comes from the
 * auth actions but empties this slice too.
 */
export type WalletAction = ReturnType<
  | typeof setInfoWallet
  | typeof updateInfoWallet
  | typeof addOtherWallet
  | typeof chooseMainWallet
  | typeof updateListWallet
  | typeof deleteInfoWallet
  | typeof setPinCodeWallet
  | typeof setTmpWallet
  | typeof clearTmpWallet
  | typeof addNewContact
  | typeof updateContact
  | typeof deleteContact
  | typeof resetWallet
>;

// Agreed names that nothing in the app calls

export const setTmpWallet = (data: WalletInfo) => ({ type: SET_TMP_WALLET, payload: { data } }) as const;

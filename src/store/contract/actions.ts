import type { SmartContractRecord } from "~/chains/catalogue/types";
import type { resetWallet } from "../auth/actions";
import type { setNetworkAction } from "../config/actions";

// The spelling of the texts is part of the interface, however odd.
export const INIT_SMART_CONTRACT_SUPPORT = "INIT_SMART_CONTRACT_SUPPORT";
export const GET_PRICE_ALL_ASSEST = "GET_PRICE_ALL_ASSEST";
export const GET_PRICE_ALL_ASSEST_SUCCESS = "GET_PRICE_ALL_ASSEST_SUCCESS";
export const GET_PRICE_ASSEST = "GET_PRICE_ASSEST";
export const GET_PRICE_ASSEST_SUCCESS = "GET_PRICE_ASSEST_SUCCESS";
export const GET_BALACE_ALL_CONTRACT = "GET_BALACE_ALL_CONTRACT";
export const GET_BALANCE_CONTRACT = "GET_BALANCE_CONTRACT";
export const UPDATE_BALANCE_CONTRACT = "UPDATE_BALANCE_CONTRACT";
export const UPDATE_BALACE_ALL_CONTRACT = "UPDATE_BALACE_ALL_CONTRACT";
export const ADD_SMART_CONTRACT = "ADD_SMART_CONTRACT";
export const ADD_SIGLE_WHITELIST_SMART_CONTRACT = "ADD_SIGLE_WHITELIST_SMART_CONTRACT";
export const ADD_WHITELIST_CONTRACTS = "ADD_WHITELIST_CONTRACTS";
export const CLEAR_BALANCE_CONTRACT = "CLEAR_BALANCE_CONTRACT";
export const FETCH_TOKENS_WALLET = "saga/fetchTokensWallet";

/** What the market says of an asset. */
export interface MarketTicker {
  id: string;
  price: number | string;
  change_24h?: number | string;
}

export interface PriceRequest {
  currency: string;
  /** Price ids of coins and tokens. */
  assets: string[];
}

/** The default tokens of the current network, by id. */
export const initSmartContractSupport = (data: Record<string, SmartContractRecord>) =>
  ({ type: INIT_SMART_CONTRACT_SUPPORT, payload: { data } }) as const;

export const getPriceAllAssest = (data: PriceRequest) => ({ type: GET_PRICE_ALL_ASSEST, payload: { data } }) as const;

/** Tickers by lower-case price id, the currency that they were asked in, and all ids that were asked about. */
export const getPriceAllAssestSuccess = (data: Record<string, MarketTicker>, currency: string, asked: string[] = []) =>
  ({ type: GET_PRICE_ALL_ASSEST_SUCCESS, payload: { data, currency, asked } }) as const;

export const getPriceAssest = (data: PriceRequest) => ({ type: GET_PRICE_ASSEST, payload: { data } }) as const;

export const getPriceAssestSuccess = (data: Record<string, MarketTicker>, currency: string, asked: string[] = []) =>
  ({ type: GET_PRICE_ASSEST_SUCCESS, payload: { data, currency, asked } }) as const;

/** Asks the workflows for the main wallet's tokens on every chain that it shows. */
export const getBalanceAllContract = () => ({ type: GET_BALACE_ALL_CONTRACT }) as const;

export const getBalanceContract = (chainId: number, idContract: string) =>
  ({ type: GET_BALANCE_CONTRACT, payload: { data: { chainId, idContract } } }) as const;

/** Balances by token id. Tokens that are not mentioned keep theirs. */
export const updateAllBalanceSmartContract = (data: Record<string, { balance: string }>) =>
  ({ type: UPDATE_BALACE_ALL_CONTRACT, payload: { data } }) as const;

/** A token that the user or the discovery has found. */
export const addNewSmartContract = (data: SmartContractRecord) =>
  ({ type: ADD_SMART_CONTRACT, payload: { data } }) as const;

/** The tokens that a new wallet shows. */
export const addWhiteListContract = (data: SmartContractRecord[]) =>
  ({ type: ADD_WHITELIST_CONTRACTS, payload: { data } }) as const;

/** Comes before another wallet becomes the main one. */
export const clearBalanceContract = () => ({ type: CLEAR_BALANCE_CONTRACT }) as const;

/** Asks the workflows to look for tokens that the main wallet owns and the app does not know. */
export const sagaFetchTokensWallet = () => ({ type: FETCH_TOKENS_WALLET }) as const;

export type ContractAction = ReturnType<
  | typeof initSmartContractSupport
  | typeof getPriceAllAssestSuccess
  | typeof getPriceAssestSuccess
  | typeof updateBalanceContract
  | typeof updateAllBalanceSmartContract
  | typeof addNewSmartContract
  | typeof addNewSigleWhitelistSmartContract
  | typeof addWhiteListContract
  | typeof clearBalanceContract
  | typeof setNetworkAction
  | typeof resetWallet
>;

// Agreed names that nothing in the app calls

export const updateBalanceContract = (data: SmartContractRecord & { balance: string }) =>
  ({ type: UPDATE_BALANCE_CONTRACT, payload: { data } }) as const;

/** One more default token. */
export const addNewSigleWhitelistSmartContract = (data: SmartContractRecord) =>
  ({ type: ADD_SIGLE_WHITELIST_SMART_CONTRACT, payload: { data } }) as const;

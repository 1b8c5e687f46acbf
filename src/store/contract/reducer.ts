import { readDecimal } from "~/core/amounts";
import { RESTORE_WALLET } from "../auth/actions";
import { SET_NETWORK_IN_APP } from "../config/actions";
import {
  ADD_SIGLE_WHITELIST_SMART_CONTRACT,
  ADD_SMART_CONTRACT,
  ADD_WHITELIST_CONTRACTS,
  CLEAR_BALANCE_CONTRACT,
  type ContractAction,
  GET_PRICE_ALL_ASSEST_SUCCESS,
  GET_PRICE_ASSEST_SUCCESS,
  INIT_SMART_CONTRACT_SUPPORT,
  type MarketTicker,
  UPDATE_BALACE_ALL_CONTRACT,
  UPDATE_BALANCE_CONTRACT,
} from "./actions";
import { type ContractState, initialState, type TokenMap } from "./state";

const withoutBalances = (tokens: TokenMap): TokenMap =>
  Object.fromEntries(Object.entries(tokens).map(([id, token]) => [id, { ...token, balance: "0" }]));

/** A ticker without a usable price counts as no answer: what was known stays. */
const withPrice = (tickers: Record<string, MarketTicker>) =>
  Object.fromEntries(Object.entries(tickers).filter(([, { price }]) => readDecimal(price)?.isNegative() === false));

/** Of what the market was asked about, old and new, all that it has not named. */
function withoutPrice(known: string[], asked: string[], tickers: Record<string, MarketTicker>) {
  const ids = new Set([...known, ...asked.map((id) => id.toLowerCase())]);
  return [...ids].filter((id) => !tickers[id]);
}

export function contractReducer(state = initialState, action: ContractAction): ContractState {
  switch (action.type) {
    case INIT_SMART_CONTRACT_SUPPORT:
      return { ...state, smartContract: action.payload.data };
    case GET_PRICE_ALL_ASSEST_SUCCESS:
    case GET_PRICE_ASSEST_SUCCESS: {
      const { data, currency, asked } = action.payload;
      const isAll = action.type === GET_PRICE_ALL_ASSEST_SUCCESS;
      const price = withPrice(data);
      const unpriced = withoutPrice(isAll ? [] : state.unpriced, asked, data);
      const priceCurrency = currency.toUpperCase();
      if (priceCurrency === state.priceCurrency) return { ...state, price: { ...state.price, ...price }, unpriced };
      // A single price in a new currency would be added up with the others in the old one: theirs are on the way.
      return isAll ? { ...state, price, priceCurrency, unpriced } : state;
    }
    case UPDATE_BALANCE_CONTRACT: {
      const { id, balance } = action.payload.data;
      return { ...state, balanceContract: { ...state.balanceContract, [id]: { balance } } };
    }
    case UPDATE_BALACE_ALL_CONTRACT:
      return { ...state, balanceContract: { ...state.balanceContract, ...action.payload.data } };
    case ADD_SMART_CONTRACT: {
      const token = action.payload.data;
      return { ...state, newSmartContract: { ...state.newSmartContract, [token.id]: token } };
    }
    case ADD_SIGLE_WHITELIST_SMART_CONTRACT: {
      const token = action.payload.data;
      return { ...state, smartContract: { ...state.smartContract, [token.id]: token } };
    }
    case ADD_WHITELIST_CONTRACTS:
      return { ...state, whitelistContracts: action.payload.data };
    case CLEAR_BALANCE_CONTRACT:
      return {
        ...state,
        smartContract: withoutBalances(state.smartContract),
        newSmartContract: withoutBalances(state.newSmartContract),
        balanceContract: {},
      };
    case SET_NETWORK_IN_APP:
      // Tokens that were added stay: nobody would add them again on the way back, and their money would seem lost.
      return { ...state, smartContract: {}, whitelistContracts: [], balanceContract: {} };
    case RESTORE_WALLET:
      return { ...state, smartContract: {}, newSmartContract: {}, whitelistContracts: [], balanceContract: {} };
    default:
      return state;
  }
}

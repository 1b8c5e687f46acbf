import type { SmartContractRecord } from "~/chains/catalogue/types";
import type { MarketTicker } from "./actions";

export type TokenMap = Record<string, SmartContractRecord>;

export interface ContractState {
  /** The default tokens by id. */
  smartContract: TokenMap;
  /** Tokens added later, by id. Where both maps know a token, this one's record counts. */
  newSmartContract: TokenMap;
  /** Tickers by lower-case price id, all in one currency. */
  price: Record<string, MarketTicker>;
  /** The currency of those prices, in capitals: after a change it is the old one until new prices have arrived. */
  priceCurrency: string;
  /** Lower-case price ids that the market was asked about and does not know. */
  unpriced: string[];
  /** The tokens that a new wallet shows. */
  whitelistContracts: SmartContractRecord[];
  /** The main wallet's tokens by id; without those whose balance has not been read yet. */
  balanceContract: Record<string, { balance: string }>;
}

export const initialState: ContractState = {
  smartContract: {},
  newSmartContract: {},
  price: {},
  priceCurrency: "USD",
  unpriced: [],
  whitelistContracts: [],
  balanceContract: {},
};

/*
 * Asks the card vendor's service for its currencies and for single purchases, with the public key
 * in each query.
 */
import { buildConfig } from "~/platform/config";
import { apiClient } from "./http";

const { API_MOONPAY, PUBLIC_KEY_MOONPAY } = buildConfig;

interface Named {
  name?: string;
  code?: string;
}

/** What the vendor says of one purchase. */
export interface Purchase {
  /**
   * Every other field may be absent, so a reader must cope without amounts and currencies.
   */
  status: string;
  country?: string;
  baseCurrency?: Named;
  baseCurrencyId?: string;
  currency?: Named;
  currencyId?: string;
  baseCurrencyAmount?: number;
  quoteCurrencyAmount?: number;
  feeAmount?: number;
  extraFeeAmount?: number;
  networkFeeAmount?: number;
  walletAddress?: string;
}

/** The vendor that sells coins for a card. */
export const venderApi = {
  fetchCurrencies: () =>
    apiClient.get<{ code: string; type: string }[]>(`${API_MOONPAY}/v3/currencies`, { apiKey: PUBLIC_KEY_MOONPAY }),

  // The id is escaped, so that a slash in it stays within the last segment.
  fetchPurchase: (id: string) =>
    apiClient.get<Purchase>(`${API_MOONPAY}/v1/transactions/${encodeURIComponent(id)}`, { apiKey: PUBLIC_KEY_MOONPAY }),
};

import { withPlainNames } from "~/core/plainText";
import type { MarketTicker, PriceRequest } from "~/store/contract/actions";
import { type ApiResponse, apiClient, type RequestOptions } from "./http";

/** An asset that the market knows. */
export interface MarketAsset {
  /** The token's contract; "" for a chain's own coin. */
  token_id: string;
  /** SLIP-44 number. */
  coin: number;
  symbol: string;
  name: string;
  logo?: string;
}

export interface MarketSearch {
  page: number;
  size: number;
  query?: string;
  sort_fields?: string[];
}

interface MarketInfo {
  info: { name: string; description: string; website: string[]; explorer: string[] };
  market_cap: number;
  volume_24: number;
  circulating_supply: number;
  total_supply: number;
}

/** `cryptocurrency` is a price id: a record's `coin_id` or `token_id`. */
interface AssetQuery {
  cryptocurrency: string;
  currency: string;
}

interface ChartQuery extends AssetQuery {
  /** Seconds since 1970. */
  time_start: number;
  max_items: number;
}

type Prices = ApiResponse<{ tickers?: MarketTicker[] }>;
const asked = new Map<string, Promise<Prices>>();

const path = (what: string, id: string) => `/watchmarket/v2/market/${what}/${encodeURIComponent(id)}`;

/** The maker's market data. */
export const marketApi = {
  /** Simultaneous equal requests share one answer. */
  getPriceAssests({ currency, assets }: PriceRequest): Promise<Prices> {
    const request = { currency: currency.toUpperCase(), assets };
    const key = JSON.stringify(request);
    const prices =
      asked.get(key) ??
      apiClient.post("/watchmarket/v2/market/tickers", request).finally(() => {
        asked.delete(key);
      });
    asked.set(key, prices);
    return prices;
  },

  async searchToken(params: MarketSearch, options?: RequestOptions) {
    const answer = await apiClient.get<{ data?: MarketAsset[] }>(
      "/watchmarket/v2/market/info",
      { ...params },
      { ...options, typed: params.query },
    );
    // Another try would not help.
    if (answer.problem === "secret") return { ok: true, data: { data: [] } };
    const assets = answer.data?.data;
    // Their names may have been chosen by anyone.
    return Array.isArray(assets) ? { ...answer, data: { data: assets.map(withPlainNames) } } : answer;
  },

  getInfoCryptoCurrency: ({ cryptocurrency, currency }: AssetQuery) =>
    apiClient.get<MarketInfo>(path("info", cryptocurrency), { currency: currency.toUpperCase() }),

  getChartCryptoCurrency: ({ cryptocurrency, currency, time_start, max_items }: ChartQuery) =>
    apiClient.get<{ prices?: { price: number }[] }>(path("charts", cryptocurrency), {
      currency: currency.toUpperCase(),
      time_start,
      max_items,
    }),
};

import type { ChainRecord } from "~/chains/catalogue/types";
import { isPhraseBegun } from "~/core/findSecret";
import type { RequestOptions } from "~/services/http";
import { tellSecretStays } from "~/services/isFreeOfSecrets";
import { type MarketAsset, type MarketSearch, marketApi } from "~/services/marketApi";

/** The chains whose tokens are offered, by the market's numbers for them. */
export const COIN_TYPE_SUPPORT: readonly number[] = [60, 9006, 966, 1007, 9005, 614, 9001, 394, 501, 195, 8453];

/** The market's number for a chain is its coin type. Of several chains with one the first counts; Base goes by its own id. */
export const chainOfAsset = ({ coin }: MarketAsset, chains: readonly ChainRecord[]) =>
  chains.find(({ coin_type, chainId }) => coin_type === String(coin) || chainId === coin);

/** So many pages are asked for at once, at most. */
const FEW = 5;

/**
 * What of the market's list this wallet could hold. The market knows chains that the wallet does not: a page without anything
 * to use is no end, and the next ones are asked for. Returns the last page that was read; undefined when the market fails.
 */
export async function searchMarket(
  search: MarketSearch,
  isUsable: (asset: MarketAsset) => boolean,
  options?: RequestOptions,
) {
  if (search.query && (await isPhraseBegun(search.query))) {
    tellSecretStays();
    return { found: [], page: search.page, hasMore: false };
  }
  for (let page = search.page; ; page++) {
    const { ok, data } = await marketApi.searchToken({ ...search, page }, options);
    const answer = data?.data;
    if (!ok || !Array.isArray(answer)) return undefined;
    const found = answer.filter((asset) => COIN_TYPE_SUPPORT.includes(asset.coin) && isUsable(asset));
    const hasMore = answer.length > 0;
    if (found.length || !hasMore || page + 1 === search.page + FEW) return { found, page, hasMore };
  }
}

import { type MarketAsset, marketApi } from "~/services/marketApi";
import { staticDispatch } from "~/store/access";
import { updateLogoCrypto } from "~/store/config/actions";

/** The most important ones first. */
export const BY_RANK = ["rank", "-market_cap"];

/** Keeps the logos of the market's tokens for all other screens, which look them up in lower case. */
export function keepLogos(assets: MarketAsset[]) {
  const logos = assets.flatMap(({ coin, token_id, logo }) =>
    logo ? [[`c${coin}_t${token_id}`.toLowerCase(), logo]] : [],
  );
  if (logos.length) staticDispatch(updateLogoCrypto(Object.fromEntries(logos)));
}

/** Has the market show the logo of a token that was added by its address. */
export async function findLogo(symbol: string) {
  const { data } = await marketApi.searchToken({ page: 1, size: 10, query: symbol, sort_fields: BY_RANK });
  if (Array.isArray(data?.data)) keepLogos(data.data);
}

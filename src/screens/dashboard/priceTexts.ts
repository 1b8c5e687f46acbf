import { readDecimal } from "~/core/amounts";
import { priceText } from "~/core/balanceTexts";
import type { MarketTicker } from "~/store/contract/actions";

/** The price of one, and how it has moved in a day. One that stands still does not rise: it shows in red, too. */
export function priceTexts({ price, change_24h }: MarketTicker, currency: string) {
  const change = readDecimal(change_24h);
  const rises = change?.isGreaterThan(0) ?? false;
  return {
    price: `${currency} ${priceText(price)}`,
    // Adding nothing takes the sign off a fall that was rounded away.
    change: change && `${rises ? "+" : ""}${change.decimalPlaces(2).plus(0).toFixed(2)}%`,
    rises,
  };
}

import { formatRounded, readDecimal } from "~/core/amounts";
import { someText } from "~/features/tokens/someText";
import type { MarketTicker } from "~/store/contract/actions";

/** Nobody who owns something should read that it is nothing: small amounts get more digits than the usual two. */
export function heldText(balance: string, cash: string): string {
  const short = formatRounded(balance, 2);
  if (short !== "0") return short;
  const long = formatRounded(balance, 4);
  return long === "0" && !readDecimal(cash)?.isZero() ? "<0.0001" : long;
}

/** The price of one, and how it has moved in a day. */
export function priceTexts({ price, change_24h }: MarketTicker, currency: string) {
  const change = readDecimal(change_24h);
  const rises = change?.isGreaterThan(0) ?? false;
  return {
    price: `${currency} ${someText(price, readDecimal(price)?.isGreaterThan(0.01) ? 2 : 5)}`,
    // Adding nothing takes the sign off a fall that was rounded away.
    change: change && `${rises ? "+" : ""}${change.decimalPlaces(2).plus(0).toFixed(2)}%`,
    rises,
  };
}

import { create_UUID } from "~/core/ids";

/** The currencies in which values can be shown, in the order of the list on screen. */
export const CURRENCY = [
  { code: "usd", name: "US Dollar", symbol: "$" },
  { code: "aud", name: "Australian Dollar", symbol: "A$" },
  { code: "eur", name: "Euro", symbol: "€" },
  { code: "gbp", name: "British Pound", symbol: "£" },
  { code: "rub", name: "Russian Ruble", symbol: "₽" },
  { code: "btc", name: "Bitcoin", symbol: "₿" },
  { code: "eth", name: "Ethereum", symbol: "ETH" },
  { code: "vnd", name: "Vietnamese Dong", symbol: "₫" },
].map((currency) => ({ id: create_UUID(), ...currency }));

/** The sign of a currency whose code is written in any letter case; empty for an unknown one. */
export const currencySymbol = (currency: string) =>
  CURRENCY.find(({ code }) => code === currency.toLowerCase())?.symbol ?? "";

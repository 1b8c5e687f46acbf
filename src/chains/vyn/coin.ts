import { formatBigNumber } from "~/core/amounts";

/** What the chain has told of its coin by now. */
export const coin: { decimals?: number } = {};

// Agreed names that nothing in the app calls

/** Base units to whole coins. The same text while the chain has not told its decimals. */
export const formatBalanceNumber = (units: string) =>
  coin.decimals === undefined ? units : formatBigNumber(units, coin.decimals);

import { formatBigNumber, toUnits } from "~/core/amounts";

const DECIMALS = 6;

/** Sun to TRX, as a decimal text. */
export const fromBigNumber = (sun: string | number | bigint = 0): string => formatBigNumber(sun, DECIMALS);

/** TRX to sun. Throws for more digits than TRX has. */
export const toBigNumber = (trx: string): bigint => toUnits(trx, DECIMALS);

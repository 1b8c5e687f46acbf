import { BigNumber } from "bignumber.js";
import { readDecimal } from "~/core/amounts";

/** In percent: how far the price may move until a swap is in a block. */
export const DEFAULT_SLIPPAGE = 0.5;
/** What can be chosen instead without typing. */
export const SLIPPAGE_PRESETS = ["0.1", "0.5", "1"];
/** In minutes: how long a confirmed swap may take to leave. */
export const DEFAULT_EXPIRY = 20;

/** In percent, both allowed. */
export const MaxSlippage = 50;
export const MinSlippage = 0.01;

/** Below the first a price moves away too easily, above the second there is something to gain for others. */
const [LOW, HIGH] = [0.5, 5];

/** A typed slippage in percent as it is saved: no finer than a hundredth, and never more than was typed. */
export const roundSlippage = (typed: string) => readDecimal(typed)?.decimalPlaces(2, BigNumber.ROUND_DOWN).toNumber();

/** What is wrong with a slippage; undefined for an empty field. */
export function judgeSlippage(typed: string): "invalid" | "low" | "high" | undefined {
  if (!typed) return undefined;
  const percent = roundSlippage(typed);
  if (percent === undefined || percent < MinSlippage || percent >= MaxSlippage) return "invalid";
  if (percent < LOW) return "low";
  return percent > HIGH ? "high" : undefined;
}

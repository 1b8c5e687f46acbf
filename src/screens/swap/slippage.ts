import { BigNumber } from "bignumber.js";
import { readDecimal } from "~/core/amounts";
import { MaxSlippage, MinSlippage } from "~/features/swap/networks";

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

/*
 * Reads reward and volume amounts given as text and turns them into the amount to claim or a short
 * text for the screen.
 */
import { BigNumber } from "bignumber.js";
import { formatNumbericWithDecimals, readDecimal } from "~/core/amounts";

const LEAST = "0.000001";

/**
 * With length 9, a text of ten characters keeps its first eight and gains three dots.
 */
const cut = (text: string, length: number) => (text.length > length ? `${text.slice(0, length - 1)}...` : text);

/** The part of a reward that can be claimed; undefined while the reward is not known. */
export function claimableOf(reward?: string): string | undefined {
  const amount = readDecimal(reward)?.decimalPlaces(18, BigNumber.ROUND_HALF_UP);
  // "0.0000005" becomes "0", which useClaiming compares with exactly; "0.000001" itself stays.
  return amount && (amount.isLessThan(LEAST) ? "0" : amount.toFixed());
}

export function claimableText(claimable?: string): string {
  const amount = readDecimal(claimable);
  if (!amount) return "–";
  if (amount.isLessThanOrEqualTo(0)) return "0";
  return amount.isLessThan("0.01") ? "<0.01" : cut(formatNumbericWithDecimals(amount.toFixed(), 2), 9);
}

export const volumeText = (volume?: string) =>
  volume === undefined ? "–" : cut(formatNumbericWithDecimals(volume, 2), 12);

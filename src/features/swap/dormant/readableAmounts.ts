import { toUnits } from "~/core/amounts";

/**
 * Whole tokens to base units. What is paid goes through `toUnits`: a JavaScript number is not exact, and digits that the token
 * lacks are cut here. Throws for a number that is written with an exponent.
 */
export function fromReadableAmount(amount: number, decimals: number): bigint {
  const [whole, fraction = ""] = String(amount).split(".");
  return toUnits(`${whole}.${fraction.slice(0, decimals)}`, decimals);
}

/** Base units to whole tokens, without their fraction. */
export const toReadableAmount = (units: bigint, decimals: number) => String(units / 10n ** BigInt(decimals));

import { formatRounded, readDecimal } from "~/core/amounts";

/** An amount rounded for a row, but never to nothing: 0.00001 reads "<0.0001". */
export function someText(amount: string | number | undefined, decimals: number): string {
  const text = formatRounded(amount, decimals);
  const isSome = text === "0" && readDecimal(amount)?.isGreaterThan(0);
  return isSome ? `<${(10 ** -decimals).toFixed(decimals)}` : text;
}

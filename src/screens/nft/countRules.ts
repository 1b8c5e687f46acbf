import { readDecimal } from "~/core/amounts";

/** What speaks against sending so many of an edition, as the name of its text. Nobody has typed anything yet at "". */
export function findCountFault(amount: string, quantity: string) {
  if (amount === "") return undefined;
  if (!/^\d+$/.test(amount)) return "invalid";
  if (/^0+$/.test(amount)) return "required";
  return readDecimal(amount)?.isGreaterThan(quantity) ? "insufficientQuantity" : undefined;
}

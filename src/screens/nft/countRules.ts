import { readDecimal } from "~/core/amounts";

/** What is wrong with a quantity, as the key of its text. "" is an empty field, not a fault. */
export function findCountFault(amount: string, quantity: string) {
  if (amount === "") return undefined;
  if (!/^\d+$/.test(amount)) return "invalid";
  if (/^0+$/.test(amount)) return "required";
  return readDecimal(amount)?.isGreaterThan(quantity) ? "insufficientQuantity" : undefined;
}

import type { ProtocolParameters } from "./outputs";
import { sizeOf, type Transfer } from "./transaction";

/** The fee for a transaction's size; undefined when it is larger than the ledger allows. */
export function leastFeeOf(
  transfer: Omit<Transfer, "fee">,
  { minFeeA, minFeeB, maxTxSize }: ProtocolParameters,
): bigint | undefined {
  const size = sizeOf(transfer);
  return size > maxTxSize ? undefined : minFeeA * BigInt(size) + minFeeB;
}

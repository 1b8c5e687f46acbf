/*
 * Finds the largest payment by trying to spend everything, then dropping about the poorest tenth
 * of the inputs as long as the transfer is too large or leaves nothing to pay.
 */
import { leastFeeOf } from "./fees";
import { leastOutputs } from "./minAda";
import type { UtxoEntry } from "./outputs";
import { adaIn, richestFirst, type Setting, totalOf } from "./plan";
import type { Transfer } from "./transaction";
import { ada } from "./values";

/** The largest transfer: only the ADA that the wallet's tokens need stays. */
export function planLargest(
  utxos: UtxoEntry[],
  { receiver, own, lastSlot, rules, required = [] }: Setting & { receiver: Uint8Array },
): Transfer | undefined {
  // Required inputs stand first, so they are dropped last. `slice` ignores fractions: 10 inputs
  // become 9, then 8, and 1 becomes 0, which ends the loop with undefined.
  for (
    let inputs = [...new Set([...required, ...richestFirst(utxos)])];
    inputs.length;
    inputs = inputs.slice(0, inputs.length * 0.9)
  ) {
    const total = totalOf(inputs);
    const change = total.multiasset.size ? leastOutputs(own, total, rules) : [];
    const most = total.coin - adaIn(change);
    const paying = (coin: bigint) => ({
      inputs,
      outputs: [{ address: receiver, amount: ada(coin) }, ...change],
      lastSlot,
    });
    // Measured before the fee is taken off: the smaller final amount never needs more bytes, so
    // this fee still suffices.
    const fee = most > 0n ? leastFeeOf(paying(most), rules) : undefined;
    if (fee !== undefined && most > fee) return { ...paying(most - fee), fee };
  }
}

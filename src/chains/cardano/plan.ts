import { randomImprove } from "./coinSelection";
import { leastFeeOf } from "./fees";
import { leastOutputs, minAdaOf } from "./minAda";
import type { Output, ProtocolParameters, UtxoEntry } from "./outputs";
import type { Transfer } from "./transaction";
import { addAmounts, mergeOutputsAmounts, subtract, type Value } from "./values";

export interface Setting {
  /** The wallet's own address, which gets the change. */
  own: Uint8Array;
  lastSlot: number;
  rules: ProtocolParameters;
  /** Outputs that must be among the inputs. */
  required?: UtxoEntry[];
}

interface Plan extends Setting {
  payment: Output;
}

/** How many outputs the random selection may choose. */
const INPUT_LIMIT = 20;
/** The bytes that an input takes at least. */
const INPUT_SIZE = 36;

export const totalOf = (entries: UtxoEntry[]) => mergeOutputsAmounts(entries.map(({ output }) => output));

export const adaIn = (outputs: Output[]) => outputs.reduce((sum, { amount }) => sum + amount.coin, 0n);

const withMore = ({ address, amount }: Output, coin: bigint): Output => ({
  address,
  amount: { ...amount, coin: amount.coin + coin },
});

/**
 * A transfer that spends exactly these inputs, which hold `total`; undefined when they do not suffice. Change that is too
 * small for an output is added to the fee: `isChangeLost`. "too-large": the inputs' tokens do not fit into a transfer.
 */
function spend(inputs: UtxoEntry[], total: Value, { payment, own, lastSlot, rules }: Plan) {
  if (total.coin < payment.amount.coin) return undefined;
  const rest = subtract(total, payment.amount);

  const [first, ...others] = leastOutputs(own, rest, rules);
  const spare = rest.coin - adaIn([first, ...others]);
  const withChange = (coin: bigint) => ({ inputs, outputs: [payment, withMore(first, coin), ...others], lastSlot });
  const fee = leastFeeOf(withChange(spare > 0n ? spare : 0n), rules);
  if (fee !== undefined && spare >= fee) return { transfer: { ...withChange(spare - fee), fee }, isChangeLost: false };

  // Tokens must not get lost.
  if (rest.multiasset.size) return fee === undefined ? "too-large" : undefined;
  const transfer = { inputs, outputs: [payment], lastSlot };
  const least = leastFeeOf(transfer, rules);
  if (least === undefined || rest.coin < least) return undefined;
  return { transfer: { ...transfer, fee: rest.coin }, isChangeLost: rest.coin > least };
}

export const richestFirst = (entries: UtxoEntry[]) =>
  [...entries].sort((a, b) => (a.output.amount.coin < b.output.amount.coin ? 1 : -1));

function choose(utxos: UtxoEntry[], { payment, rules }: Plan) {
  try {
    return randomImprove(rules, utxos, [payment], INPUT_LIMIT);
  } catch {
    // The selection reserves the largest possible fee. The wallet may still have enough for the real one.
    return { input: [], remaining: utxos };
  }
}

/** A transfer for the payment; undefined when the wallet's outputs do not suffice. `reserve` is spent only when needed. */
export function planTransfer(utxos: UtxoEntry[], plan: Plan, reserve: UtxoEntry[] = []): Transfer | undefined {
  if (plan.payment.amount.coin < minAdaOf(plan.payment, plan.rules)) return undefined;
  const { required = [] } = plan;
  const { input, remaining } = choose(utxos, plan);
  let inputs = [...new Set([...input, ...required])];
  const others = [...richestFirst(remaining), ...richestFirst(reserve)].filter((one) => !required.includes(one));
  let total = totalOf(inputs);
  let lossy: Transfer | undefined;
  // Returning the inputs' tokens needs ADA. When the chosen inputs lack it, more are added one by one.
  for (const next of [undefined, ...others]) {
    if (next) {
      inputs = [...inputs, next];
      total = addAmounts(total, next.output.amount);
    }
    if (inputs.length * INPUT_SIZE > plan.rules.maxTxSize) break;
    const found = spend(inputs, total, plan);
    if (found === "too-large") break;
    if (found && !found.isChangeLost) return found.transfer;
    lossy ??= found?.transfer;
  }
  return lossy;
}

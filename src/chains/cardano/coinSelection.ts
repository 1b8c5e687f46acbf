import { randomIndex } from "~/core/texts";
import { minAdaOf } from "./minAda";
import type { Output, ProtocolParameters, UtxoEntry } from "./outputs";
import {
  ada,
  addAmounts,
  createEmptyValue,
  isInvalidMultiasset,
  mergeOutputsAmounts,
  subtract,
  tokensOf,
  type Value,
} from "./values";

// Chooses the outputs that a transfer spends: Random-Improve (CIP-2), with tokens. Random picks cover the payment;
// further ones bring the change near the amount, so that the wallet keeps outputs of useful sizes.

/** Every output of the wallet is in exactly one of the lists. */
interface UTxOSelection {
  selection: UtxoEntry[];
  remaining: UtxoEntry[];
  /** The candidates for the part that is being covered. */
  subset: UtxoEntry[];
  /** What the selection holds. */
  amount: Value;
}

interface CoinSelectionResult {
  input: UtxoEntry[];
  output: Output[];
  remaining: UtxoEntry[];
  amount: Value;
  change: Value;
}

/** As long as any address of the wallet itself. */
const SOME_ADDRESS = new Uint8Array(57);

/** The least ADA of an output that goes back to the wallet. */
const minAda = (amount: Value, rules: ProtocolParameters) => minAdaOf({ address: SOME_ADDRESS, amount }, rules);

/** How much of a part, which is one token or ADA, a value holds; undefined when it lacks the token. */
function quantityOf(part: Value, { coin, multiasset }: Value): bigint | undefined {
  const [token] = part.multiasset.keys();
  return token === undefined ? coin : multiasset.get(token);
}

const searchAmountValue = (part: Value, amount: Value) => quantityOf(part, amount) ?? 0n;

/** The size of a part. */
const getAmountValue = (part: Value) => searchAmountValue(part, part);

const isAtLeast = (amount: Value, part: Value) => (quantityOf(part, amount) ?? -1n) >= getAmountValue(part);

const byNumber = (a: bigint, b: bigint) => (a < b ? -1 : a > b ? 1 : 0);

const sortAmountList = (parts: Value[], order: "ASC" | "DESC") =>
  [...parts].sort((a, b) => byNumber(getAmountValue(a), getAmountValue(b)) * (order === "ASC" ? 1 : -1));

/** One part for each token, the largest first, and the ADA at the end. */
const splitAmounts = (total: Value): Value[] => [
  ...sortAmountList(
    tokensOf(total).map((token) => ({ coin: 0n, multiasset: new Map([token]) })),
    "DESC",
  ),
  ada(total.coin),
];

function createSubSet(state: UTxOSelection, part: Value): UTxOSelection {
  const isCandidate = ({ output }: UtxoEntry) => quantityOf(part, output.amount) !== undefined;
  return {
    ...state,
    subset: state.remaining.filter(isCandidate),
    remaining: state.remaining.filter((entry) => !isCandidate(entry)),
  };
}

const without = (state: UTxOSelection, entry: UtxoEntry): UTxOSelection => ({
  ...state,
  subset: state.subset.filter((one) => one !== entry),
});

const take = (state: UTxOSelection, entry: UtxoEntry): UTxOSelection => ({
  ...without(state, entry),
  selection: [...state.selection, entry],
  amount: addAmounts(state.amount, entry.output.amount),
});

const anyOf = ({ subset }: UTxOSelection) => subset[randomIndex(subset.length)];

const putBack = (state: UTxOSelection): UTxOSelection => ({
  ...state,
  remaining: [...state.remaining, ...state.subset],
  subset: [],
});

/** ADA must suffice for the change, too, and for the largest fee as long as there is more to choose from. */
function isQtyFulfilled(rules: ProtocolParameters, part: Value, amount: Value, candidates: number) {
  if (!isInvalidMultiasset(part.multiasset)) return isAtLeast(amount, part);
  const fee = candidates > 0 ? rules.minFeeA * BigInt(rules.maxTxSize) + rules.minFeeB : 0n;
  // The least ADA is checked last, since computing it is slow.
  return amount.coin >= part.coin + fee && amount.coin >= minAda(amount, rules);
}

/** Undefined when it would take more outputs than allowed. */
function randomSelect(rules: ProtocolParameters, start: UTxOSelection, part: Value, limit: number) {
  let state = start;
  for (let picks = 0; !isQtyFulfilled(rules, part, state.amount, state.subset.length); picks++) {
    if (picks >= limit) return undefined;
    const entry = anyOf(state);
    if (!entry) throw new Error("INPUTS_EXHAUSTED");
    state = take(state, entry);
  }
  return putBack(state);
}

function descSelect(rules: ProtocolParameters, start: UTxOSelection, part: Value) {
  const held = ({ output }: UtxoEntry) => searchAmountValue(part, output.amount);
  const largestFirst = [...start.subset].sort((a, b) => byNumber(held(b), held(a)));
  let state = { ...start, subset: largestFirst };
  for (const entry of largestFirst) {
    state = take(state, entry);
    if (isQtyFulfilled(rules, part, state.amount, start.subset.length - 1)) return putBack(state);
  }
  throw new Error("INPUTS_EXHAUSTED");
}

function select(rules: ProtocolParameters, state: UTxOSelection, part: Value, limit: number) {
  const open = createSubSet(state, part);
  return randomSelect(rules, open, part, limit - open.selection.length) ?? descSelect(rules, open, part);
}

/** Takes more while that brings a part nearer to twice, and not beyond three times, its size. */
function improve(start: UTxOSelection, part: Value, limit: number) {
  const ideal = 2n * getAmountValue(part);
  let state = createSubSet(start, part);
  while (searchAmountValue(part, state.amount) < ideal && state.selection.length < limit) {
    const entry = anyOf(state);
    if (!entry) break;
    const held = searchAmountValue(part, entry.output.amount);
    if (held > 0n && held < ideal) state = take(state, entry);
    else state = { ...without(state, entry), remaining: [...state.remaining, entry] };
  }
  return putBack(state);
}

/** Chooses what to spend for `outputs`. Throws "INPUTS_EXHAUSTED" when the wallet's outputs do not suffice. */
export function randomImprove(
  rules: ProtocolParameters,
  utxos: UtxoEntry[],
  outputs: Output[],
  limit: number,
): CoinSelectionResult {
  const total = mergeOutputsAmounts(outputs);
  const parts = splitAmounts(total);
  let state: UTxOSelection = { selection: [], remaining: utxos, subset: [], amount: createEmptyValue() };
  for (const part of parts) state = select(rules, state, part, limit);
  for (const part of sortAmountList(parts, "ASC")) state = improve(state, part, limit);

  if (state.remaining.length) {
    const change = subtract(state.amount, total);
    const lacking = minAda(change, rules) - change.coin;
    if (lacking > 0n) state = select(rules, state, ada(state.amount.coin + lacking), limit);
  }
  const { selection: input, remaining, amount } = state;
  return { input, output: outputs, remaining, amount, change: subtract(amount, total) };
}

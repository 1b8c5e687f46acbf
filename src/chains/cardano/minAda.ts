import { hex } from "@scure/base";
import { bytes, uint } from "./cbor";
import { encodeOutput, type Output, type ProtocolParameters } from "./outputs";
import { nameOf, policyOf, tokensOf, type Value } from "./values";

/** A placeholder that takes as many bytes as any real amount. */
const SOME_COIN = 2n ** 32n - 1n;

/** The least ADA that an output must hold: the ledger charges for its bytes, and for 160 more. */
export const minAdaOf = ({ address, amount }: Output, { coinsPerUtxoSize }: ProtocolParameters) =>
  coinsPerUtxoSize * BigInt(160 + encodeOutput({ address, amount: { ...amount, coin: SOME_COIN } }).length);

/** The ledger takes no output whose value is longer. */
const MAX_VALUE_SIZE = 5000;

const POLICY_SIZE = 30;

/** Counts how many bytes a value has, while tokens join it in the ledger's order. */
function startCounting() {
  let [policy, policies, names, finished, open] = ["", 0, 0, uint(SOME_COIN).length + 1, 0];
  /** The length with one more token. `keep` lets it join. */
  return (unit: string, quantity: bigint) => {
    const token = bytes(hex.decode(nameOf(unit))).length + uint(quantity).length;
    const isNew = policyOf(unit) !== policy;
    const next = {
      finished: isNew ? finished + open + (names && uint(names).length) : finished,
      open: (isNew ? POLICY_SIZE : open) + token,
      names: isNew ? 1 : names + 1,
      policies: isNew ? policies + 1 : policies,
    };
    return {
      length: next.finished + next.open + uint(next.names).length + uint(next.policies).length,
      keep() {
        policy = policyOf(unit);
        ({ finished, open, names, policies } = next);
      },
    };
  };
}

/** The tokens in as few groups as outputs can hold. One empty group when there are none. */
function groupTokens(value: Value) {
  let group = new Map<string, bigint>();
  let count = startCounting();
  const groups = [group];
  for (const [unit, quantity] of tokensOf(value)) {
    let counted = count(unit, quantity);
    if (counted.length > MAX_VALUE_SIZE) {
      group = new Map();
      groups.push(group);
      count = startCounting();
      counted = count(unit, quantity);
    }
    counted.keep();
    group.set(unit, quantity);
  }
  return groups;
}

/** The outputs that return a value's tokens to an address, each with the least ADA. At least one. */
export const leastOutputs = (address: Uint8Array, value: Value, rules: ProtocolParameters) =>
  groupTokens(value).map((multiasset): Output => {
    const coin = minAdaOf({ address, amount: { coin: 0n, multiasset } }, rules);
    return { address, amount: { coin, multiasset } };
  }) as [Output, ...Output[]];

/*
 * Holds the shapes that planning and encoding share, and writes an output as a CBOR pair of
 * address and value. `minAdaOf` measures these same bytes, so a change of the layout also moves
 * the least ADA.
 */
import { hex } from "@scure/base";
import { bytes, list, map, uint } from "./cbor";
import { nameOf, policyOf, tokensOf, type Value } from "./values";

export interface Output {
  address: Uint8Array;
  amount: Value;
}

/** An output that the wallet can spend. */
export interface UtxoEntry {
  input: { transactionId: string; index: number };
  output: Output;
}

/** The ledger's limits and fees, in lovelace and bytes. */
export interface ProtocolParameters {
  minFeeA: bigint;
  minFeeB: bigint;
  coinsPerUtxoSize: bigint;
  maxTxSize: number;
}

function encodeValue(value: Value) {
  // Without tokens the value is the bare coin, not a pair with an empty map.
  if (!value.multiasset.size) return uint(value.coin);
  const policies = new Map<string, [Uint8Array, Uint8Array][]>();
  for (const [unit, quantity] of tokensOf(value)) {
    const tokens = policies.get(policyOf(unit)) ?? [];
    // Setting a policy again keeps its place in the map, so the bytes follow the order of
    // `tokensOf`.
    policies.set(policyOf(unit), tokens);
    tokens.push([bytes(hex.decode(nameOf(unit))), uint(quantity)]);
  }
  const assets = Array.from(policies, ([policy, tokens]): [Uint8Array, Uint8Array] => [
    bytes(hex.decode(policy)),
    map(tokens),
  ]);
  return list([uint(value.coin), map(assets)]);
}

export const encodeOutput = ({ address, amount }: Output) => list([bytes(address), encodeValue(amount)]);

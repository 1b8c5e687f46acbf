import { blake2b } from "@noble/hashes/blake2.js";
import { concatBytes } from "@noble/hashes/utils.js";
import { hex } from "@scure/base";
import { bytes, list, map, NULL, set, TRUE, uint } from "./cbor";
import { encodeOutput, type Output, type UtxoEntry } from "./outputs";
import { signWithTreeKey } from "./signature";

export interface Transfer {
  inputs: UtxoEntry[];
  /** The payment first, then the change. */
  outputs: Output[];
  fee: bigint;
  /** The last slot at which it is valid. */
  lastSlot: number;
}

const encodeBody = ({ inputs, outputs, fee, lastSlot }: Transfer) =>
  map([
    [uint(0), set(inputs.map(({ input }) => list([bytes(hex.decode(input.transactionId)), uint(input.index)])))],
    [uint(1), list(outputs.map(encodeOutput))],
    [uint(2), uint(fee)],
    [uint(3), uint(lastSlot)],
  ]);

function withWitness(body: Uint8Array, { key, signature }: { key: Uint8Array; signature: Uint8Array }) {
  const witnesses = map([[uint(0), set([list([bytes(key), bytes(signature)])])]]);
  // Valid, and without metadata.
  return concatBytes(new Uint8Array([0x84]), body, witnesses, TRUE, NULL);
}

const NO_WITNESS = { key: new Uint8Array(32), signature: new Uint8Array(64) };

/** Takes as many bytes as the largest fee. */
const ANY_FEE = 2n ** 32n - 1n;

/** In bytes, signature and fee included. */
export const sizeOf = (transfer: Omit<Transfer, "fee">) =>
  withWitness(encodeBody({ ...transfer, fee: ANY_FEE }), NO_WITNESS).length;

/** The signed bytes and their id. */
export function signTx(transfer: Transfer, paymentKey: Uint8Array) {
  const body = encodeBody(transfer);
  const hash = blake2b(body, { dkLen: 32 });
  return { id: hex.encode(hash), signed: withWitness(body, signWithTreeKey(hash, paymentKey)) };
}

import { blake2b } from "@noble/hashes/blake2.js";
import { concatBytes } from "@noble/hashes/utils.js";
import { hex } from "@scure/base";
import { bytes, list, map, NULL, set, TRUE, uint } from "./cbor";
import { encodeOutput, type Output, type ProtocolParameters, type UtxoEntry } from "./outputs";
import { signWithTreeKey } from "./signature";

export interface Transfer {
  inputs: UtxoEntry[];
  /** The payment, then what returns to the wallet. */
  outputs: Output[];
  fee: bigint;
  /** After this slot no block may hold it. */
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

/** The ledger charges for every byte. Nothing when it takes no transaction of this size. */
export function leastFeeOf(
  transfer: Omit<Transfer, "fee">,
  { minFeeA, minFeeB, maxTxSize }: ProtocolParameters,
): bigint | undefined {
  // No fee needs more bytes than this one.
  const size = withWitness(encodeBody({ ...transfer, fee: 2n ** 32n - 1n }), NO_WITNESS).length;
  return size > maxTxSize ? undefined : minFeeA * BigInt(size) + minFeeB;
}

/** The bytes for the ledger, and the id under which it will know them. */
export function signTx(transfer: Transfer, paymentKey: Uint8Array) {
  const body = encodeBody(transfer);
  const hash = blake2b(body, { dkLen: 32 });
  return { id: hex.encode(hash), signed: withWitness(body, signWithTreeKey(hash, paymentKey)) };
}

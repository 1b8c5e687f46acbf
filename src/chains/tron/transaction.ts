import { sha256 } from "@noble/hashes/sha2.js";
import { concatBytes } from "@noble/hashes/utils.js";
import { hex } from "@scure/base";
import { secp256k1 } from "~/keys/curves";
import { transferWords } from "./calls";
import { addressStrToHex } from "./hexAddress";

/** A transaction that a node has built. The other fields repeat `raw_data_hex` in readable form. */
export interface UnsignedTransaction {
  txID: string;
  raw_data_hex: string;
}

/** What the node was asked to build, with addresses as "T…". */
export interface TransferOrder {
  owner: string;
  to: string;
  /** In base units. */
  amount: bigint;
  /** The contract, for a transfer of a token. */
  token?: string;
  /** In sun. */
  feeLimit?: bigint;
}

type Field = bigint | Uint8Array;

/** The fields of a protobuf message by their numbers. Throws for one that occurs twice, and for what it cannot read. */
function readFields(message: Field | undefined): Map<number, Field> {
  if (!(message instanceof Uint8Array)) throw new Error("Not a message");
  const fields = new Map<number, Field>();
  let at = 0;
  function varint() {
    let value = 0n;
    for (let shift = 0n; ; shift += 7n) {
      const byte = message instanceof Uint8Array ? message[at++] : undefined;
      if (byte === undefined || shift > 63n) throw new Error("Cut off");
      value |= BigInt(byte & 127) << shift;
      if (byte < 128) return value;
    }
  }
  while (at < message.length) {
    const tag = Number(varint());
    const number = tag >> 3;
    const value = varint();
    const end = at + Number(value);
    if (fields.has(number) || ![0, 2].includes(tag & 7)) throw new Error("Unexpected field");
    if ((tag & 7) === 0) fields.set(number, value);
    else {
      if (end > message.length) throw new Error("Cut off");
      fields.set(number, message.subarray(at, end));
      at = end;
    }
  }
  return fields;
}

/** Whether a message has exactly these fields, numbers in decimal and bytes in hex. */
function holds(fields: Map<number, Field>, wanted: Record<number, string>) {
  const texts = Array.from(fields, ([number, value]): [number, string] => [
    number,
    value instanceof Uint8Array ? hex.encode(value) : String(value),
  ]);
  return texts.length === Object.keys(wanted).length && texts.every(([number, text]) => wanted[number] === text);
}

/** The id of the call that transfers a token. */
const TRANSFER = "a9059cbb";
/** Reference block, expiration, contract, timestamp and fee limit. */
const EXPECTED = [1, 3, 4, 8, 11, 14, 18];

/**
 * Throws unless a transaction does exactly what was asked for, since the node could have built any other one. Returns
 * when it expires, in milliseconds.
 */
export function checkTransaction({ txID, raw_data_hex }: UnsignedTransaction, order: TransferOrder): number {
  const { owner, to, amount, token, feeLimit = 0n } = order;
  const raw = hex.decode(raw_data_hex);
  const data = readFields(raw);
  const contract = readFields(data.get(11));
  const call = readFields(readFields(contract.get(2)).get(2));
  const isWanted = token
    ? contract.get(1) === 31n &&
      holds(call, { 1: addressStrToHex(owner), 2: addressStrToHex(token), 4: TRANSFER + transferWords(to, amount) })
    : contract.get(1) === 1n &&
      holds(call, { 1: addressStrToHex(owner), 2: addressStrToHex(to), 3: amount.toString() });
  const isPlain =
    hex.encode(sha256(raw)) === txID &&
    contract.size === 2 &&
    (data.get(18) ?? 0n) === feeLimit &&
    [...data.keys()].every((field) => EXPECTED.includes(field));
  if (!isWanted || !isPlain) throw new Error("The node has built something else than what was asked for");
  return Number(data.get(8));
}

/** The signature of a transaction's id: r, s and the recovery byte, in hex. */
export function signTransaction(txID: string, privateKey: string): string {
  const signature = secp256k1.sign(hex.decode(txID), hex.decode(privateKey), { prehash: false });
  return hex.encode(concatBytes(signature.toBytes("compact"), new Uint8Array([27 + signature.recovery])));
}

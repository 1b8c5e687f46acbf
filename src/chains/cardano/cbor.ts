/*
 * Encodes numbers, byte strings, lists and maps; each container puts a `head` before items that
 * are encoded already, so callers build from the inside out.
 */
import { concatBytes } from "@noble/hashes/utils.js";

// The part of CBOR (RFC 8949) that transfers need.

function head(kind: number, value: number | bigint) {
  const size = BigInt(value);
  if (size < 24n) return new Uint8Array([(kind << 5) | Number(size)]);
  // 300 needs 16 bits, so `power` is 1 and two bytes follow: `uint(300)` is 19 01 2c.
  const power = [8n, 16n, 32n, 64n].findIndex((bits) => size < 1n << bits);
  if (power < 0) throw new Error("Too large a number");
  const bytes = new Uint8Array(1 + 2 ** power);
  bytes[0] = (kind << 5) | (24 + power);
  // Fills from the end, lowest byte first, which leaves the highest in front.
  for (let at = bytes.length - 1, rest = size; at > 0; at--, rest >>= 8n) bytes[at] = Number(rest & 255n);
  return bytes;
}

export const uint = (value: number | bigint) => head(0, value);
export const bytes = (value: Uint8Array) => concatBytes(head(2, value.length), value);
export const list = (items: Uint8Array[]) => concatBytes(head(4, items.length), ...items);
/**
 * Keeps the given order and does not look for duplicate keys.
 */
export const map = (entries: [key: Uint8Array, value: Uint8Array][]) =>
  concatBytes(head(5, entries.length), ...entries.flat());
/** A set: a list without duplicates. */
export const set = (items: Uint8Array[]) => concatBytes(head(6, 258), list(items));
export const TRUE = new Uint8Array([0xf5]);
export const NULL = new Uint8Array([0xf6]);

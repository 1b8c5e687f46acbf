import { sha512 } from "@noble/hashes/sha2.js";
import { concatBytes } from "@noble/hashes/utils.js";
import { ed25519 } from "~/keys/curves";

const { Point } = ed25519;

const toNumber = (bytes: Uint8Array) =>
  bytes.reduceRight((sum, byte) => (sum << 8n) | BigInt(byte), 0n) % Point.Fn.ORDER;

/**
 * An ed25519 signature with a key of the BIP32-Ed25519 tree. Its first half is the scalar itself and its second half
 * makes the nonce, where an ordinary secret would be hashed for both.
 */
export function signWithTreeKey(message: Uint8Array, treeKey: Uint8Array) {
  const scalar = toNumber(treeKey.subarray(0, 32));
  const key = Point.BASE.multiply(scalar).toBytes();
  const nonce = toNumber(sha512(concatBytes(treeKey.subarray(32, 64), message)));
  const point = Point.BASE.multiply(nonce).toBytes();
  const challenge = toNumber(sha512(concatBytes(point, key, message)));
  return { key, signature: concatBytes(point, Point.Fn.toBytes((nonce + challenge * scalar) % Point.Fn.ORDER)) };
}

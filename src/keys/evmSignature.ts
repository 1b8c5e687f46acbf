import { keccak_256 } from "@noble/hashes/sha3.js";
import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { hex } from "@scure/base";
import type { Hex } from "viem";
import { secp256k1 } from "./curves";

/** 65 bytes: r, s, and 27 or 28. */
export function signDigest(digest: Uint8Array, privateKey: string): Hex {
  const signature = secp256k1.sign(digest, hex.decode(privateKey.slice(2)));
  return `0x${signature.toHex("compact")}${signature.recovery ? "1c" : "1b"}`;
}

/** The digest of a personal message (EIP-191). Its prefix keeps it from ever being a transaction. */
function personalDigest(message: string | Uint8Array) {
  const bytes = typeof message === "string" ? utf8ToBytes(message) : message;
  return keccak_256(concatBytes(utf8ToBytes(`\x19Ethereum Signed Message:\n${bytes.length}`), bytes));
}

export const signPersonalMessage = (message: string | Uint8Array, privateKey: string): Hex =>
  signDigest(personalDigest(message), privateKey);

/** The address that has signed a personal message. Throws when the signature is malformed. */
export function recoverSigner(message: string | Uint8Array, signature: string): string {
  const bytes = hex.decode(signature.slice(2).toLowerCase());
  const { r, s } = secp256k1.Signature.fromCompact(bytes.subarray(0, 64));
  const recovery = (bytes[64] ?? 0) % 27;
  const key = new secp256k1.Signature(r, s, recovery).recoverPublicKey(personalDigest(message));
  return `0x${hex.encode(keccak_256(key.toRawBytes(false).subarray(1)).subarray(12))}`;
}

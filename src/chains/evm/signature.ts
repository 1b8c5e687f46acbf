import { keccak_256 } from "@noble/hashes/sha3.js";
import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { hex } from "@scure/base";
import type { Hex } from "viem";
import { secp256k1 } from "~/wallet/curves";

/** 65 bytes: r, s, and 27 or 28. */
export function signDigest(digest: Uint8Array, privateKey: string): Hex {
  const signature = secp256k1.sign(digest, hex.decode(privateKey.slice(2)));
  return `0x${signature.toHex("compact")}${signature.recovery ? "1c" : "1b"}`;
}

/** A personal message (EIP-191). Its prefix keeps it from ever being a transaction. */
export function signPersonalMessage(message: string | Uint8Array, privateKey: string): Hex {
  const bytes = typeof message === "string" ? utf8ToBytes(message) : message;
  const prefix = utf8ToBytes(`\x19Ethereum Signed Message:\n${bytes.length}`);
  return signDigest(keccak_256(concatBytes(prefix, bytes)), privateKey);
}

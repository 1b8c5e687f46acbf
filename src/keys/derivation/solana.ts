import { hmac } from "@noble/hashes/hmac.js";
import { sha512 } from "@noble/hashes/sha2.js";
import { utf8ToBytes } from "@noble/hashes/utils.js";
import { base58, hex } from "@scure/base";
import { ed25519 } from "../curves";

/**
 * The ed25519 secret of a seed (SLIP-10). The path m/44'/501'/0' is one level shorter than in most other wallets, so
 * the same phrase has another address there.
 */
export function solanaSecret(seed: string): Uint8Array {
  let node = hmac(sha512, utf8ToBytes("ed25519 seed"), hex.decode(seed));
  for (const index of [44, 501, 0]) {
    const step = new Uint8Array([0, ...node.subarray(0, 32), 0x80, 0, index >> 8, index & 0xff]);
    node = hmac(sha512, node.subarray(32), step);
  }
  return node.slice(0, 32);
}

export const solanaAddress = (seed: string) => base58.encode(ed25519.getPublicKey(solanaSecret(seed)));

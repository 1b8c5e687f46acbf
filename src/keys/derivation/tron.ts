import { sha256 } from "@noble/hashes/sha2.js";
import { createBase58check, hex } from "@scure/base";
import { accountOf, keyAt } from "./evm";

const base58check = createBase58check(sha256);

/** The key pair of a seed: the private key in hex, without "0x" as Tron's nodes write it. */
export function getAccount(seed: string) {
  const privateKey = keyAt("m/44'/195'/0'/0/0", seed);
  const address = base58check.encode(new Uint8Array([0x41, ...accountOf(privateKey)]));
  return { privateKey: hex.encode(privateKey), address };
}

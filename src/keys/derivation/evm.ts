import { keccak_256 } from "@noble/hashes/sha3.js";
import { hex } from "@scure/base";
import { HDKey } from "@scure/bip32";
import { getCheckSumAddress } from "~/core/evmAddress";
import { secp256k1 } from "../curves";

/** The private key at a path of the seed (BIP-32). */
export function keyAt(path: string, seed: string): Uint8Array {
  const { privateKey } = HDKey.fromMasterSeed(hex.decode(seed)).derive(path);
  if (!privateKey) throw new Error("No key at this path");
  return privateKey;
}

/** The 20 bytes of a private key's address: in hex on EVM chains, in base 58 on Tron. */
export const accountOf = (privateKey: Uint8Array) =>
  keccak_256(secp256k1.getPublicKey(privateKey, false).subarray(1)).subarray(12);

/** "0x" and 64 digits: the key of a seed on every EVM chain. */
export const evmPrivateKey = (seed: string) => `0x${hex.encode(keyAt("m/44'/60'/0'/0/0", seed))}`;

/** The EIP-55 address of a private key. */
export const evmAddress = (privateKey: string) =>
  getCheckSumAddress(`0x${hex.encode(accountOf(hex.decode(privateKey.slice(2))))}`);

/*
 * Derives the secret that a phrase has on Substrate chains and writes its public key as an SS58
 * address: network prefix, key, then two checksum bytes, all in base 58. One secret serves all
 * these networks; only the prefix differs. `../curves` is imported for its effect on the curve
 * tables alone.
 */
import { blake2b } from "@noble/hashes/blake2.js";
import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { base58, hex } from "@scure/base";
import { getPublicKey, secretFromSeed } from "@scure/sr25519";
import type { Network } from "~/chains/catalogue/types";
import { checkIsPolkadotAddress } from "~/core/addresses";
import "../curves";
import { phraseEntropy, stretch } from "../phrase";

export interface SubstrateNetwork {
  /** Its prefix in addresses. */
  numberSS58Format: number;
}

export const VYN_NETWORK_PARAMS: Record<Network, SubstrateNetwork> = {
  mainet: { numberSS58Format: 2207 },
  testnet: { numberSS58Format: 2209 },
};
export const POLKADOT_NETWORK_PARAMS: Record<Network, SubstrateNetwork> = {
  mainet: { numberSS58Format: 0 },
  testnet: { numberSS58Format: 42 },
};

/** The secret of a phrase on all Substrate chains: "0x" and 64 digits. It comes from the entropy, not from the seed. */
export async function miniSecret(phrase: string): Promise<string> {
  return `0x${hex.encode(await stretch(phraseEntropy(phrase), "mnemonic", 2048, 32))}`;
}

/**
 * Formats below 64 take one byte, larger ones two, with the bits rearranged: 2207 becomes 103 and
 * 200. Two bytes hold 14 bits, so 16383 is the highest format that fits.
 */
const formatBytes = (format: number) =>
  format < 64 ? [format] : [((format & 0xfc) >> 2) | 0x40, (format >> 8) | ((format & 3) << 6)];

export function substrateAddress(secret: string, format: number): string {
  const publicKey = getPublicKey(secretFromSeed(hex.decode(secret.slice(2))));
  const body = new Uint8Array([...formatBytes(format), ...publicKey]);
  const check = blake2b(concatBytes(utf8ToBytes("SS58PRE"), body)).subarray(0, 2);
  return base58.encode(concatBytes(body, check));
}

/** Whether an address was written for this network. */
export const hasFormat = (address: string, format: number): boolean =>
  checkIsPolkadotAddress(address) && formatBytes(format).every((byte, at) => base58.decode(address)[at] === byte);

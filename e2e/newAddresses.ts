import { randomBytes } from "node:crypto";
import { ed25519 } from "@noble/curves/ed25519.js";
import { blake2b } from "@noble/hashes/blake2.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { base58, bech32, createBase58check, hex } from "@scure/base";
import { NonEVMChainId } from "~/core/chainIds";

export const tronAddress = (account: Uint8Array) =>
  createBase58check(sha256).encode(new Uint8Array([0x41, ...account]));

// An account is a point on the curve.
const solana = () => base58.encode(ed25519.getPublicKey(randomBytes(32)));

const cardano = () => bech32.encode("addr", bech32.toWords(new Uint8Array([0x01, ...randomBytes(56)])), false);

/** `prefix` names the network in an address. */
function substrate(...prefix: number[]) {
  const body = new Uint8Array([...prefix, ...randomBytes(32)]);
  const check = blake2b(new Uint8Array([...Buffer.from("SS58PRE"), ...body])).subarray(0, 2);
  return base58.encode(new Uint8Array([...body, ...check]));
}

const families: Partial<Record<number, () => string>> = {
  [NonEVMChainId.TRON]: () => tronAddress(randomBytes(20)),
  [NonEVMChainId.SOL]: solana,
  [NonEVMChainId.ADA]: cardano,
  [NonEVMChainId.DOT]: () => substrate(0),
  // As the test network's histories write it.
  [NonEVMChainId.VYC]: () => substrate(0x68, 0x48),
};

/** The address of somebody who has never had anything on the chain. */
export const newFriend = (chainId: number) => families[chainId]?.() ?? `0x${hex.encode(randomBytes(20))}`;

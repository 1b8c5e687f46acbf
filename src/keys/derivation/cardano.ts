import { blake2b } from "@noble/hashes/blake2.js";
import { hmac } from "@noble/hashes/hmac.js";
import { sha512 } from "@noble/hashes/sha2.js";
import { concatBytes } from "@noble/hashes/utils.js";
import { bech32, hex } from "@scure/base";
import type { Network } from "~/chains/catalogue/types";
import { ed25519 } from "../curves";
import { phraseEntropy, stretch } from "../phrase";

/**
 * A key of the BIP32-Ed25519 tree: 32 bytes of scalar, 32 bytes for signing and 32 bytes of chain code. It is no
 * ordinary ed25519 secret: only a signer that takes the scalar as it stands can use it.
 */
type TreeKey = Uint8Array;

const HARDENED = 0x80000000;

const toNumber = (bytes: Uint8Array) => bytes.reduceRight((sum, byte) => (sum << 8n) | BigInt(byte), 0n);

function toBytes(number: bigint) {
  const bytes = new Uint8Array(32);
  for (let at = 0, rest = number; at < 32; at++, rest >>= 8n) bytes[at] = Number(rest & 0xffn);
  return bytes;
}

const publicKey = (key: TreeKey) =>
  ed25519.Point.BASE.multiply(toNumber(key.subarray(0, 32)) % ed25519.Point.Fn.ORDER).toBytes();

function child(key: TreeKey, index: number): TreeKey {
  const isHardened = index >= HARDENED;
  const parent = isHardened ? key.subarray(0, 64) : publicKey(key);
  const position = new Uint8Array(4);
  new DataView(position.buffer).setUint32(0, index, true);
  const hash = (purpose: number) =>
    hmac(sha512, key.subarray(64), concatBytes(new Uint8Array([isHardened ? purpose : purpose + 2]), parent, position));
  const step = hash(0);
  return concatBytes(
    toBytes(toNumber(key.subarray(0, 32)) + 8n * toNumber(step.subarray(0, 28))),
    toBytes(toNumber(key.subarray(32, 64)) + toNumber(step.subarray(32))),
    hash(1).subarray(32),
  );
}

/** The root of a phrase's Cardano keys, by the Icarus scheme and without a password. */
export async function generateMasterKeyFromMnemonic(phrase: string): Promise<TreeKey> {
  // One zero byte stands for the empty password: HMAC pads its key with zeros, and some devices refuse an empty key.
  const key = await stretch(new Uint8Array(1), phraseEntropy(phrase), 4096, 96);
  key[0] = (key[0] ?? 0) & 0xf8;
  key[31] = ((key[31] ?? 0) & 0x1f) | 0x40;
  return key;
}

const accountKey = (root: TreeKey) => [1852, 1815, 0].reduce((key, index) => child(key, HARDENED + index), root);

/** The key that signs for the wallet's address: m/1852'/1815'/0'/0/0. */
export const generatePaymentKey = (root: TreeKey) => child(child(accountKey(root), 0), 0);

const keyHash = (key: TreeKey) => blake2b(publicKey(key), { dkLen: 28 });

/** The wallet's addresses on Cardano (CIP-1852) and the hashes in them. */
export async function getAddressesFromMnemonic(phrase: string, network: Network) {
  const account = accountKey(await generateMasterKeyFromMnemonic(phrase));
  const payment = keyHash(child(child(account, 0), 0));
  const stake = keyHash(child(child(account, 2), 0));
  const [shellyNetworkId, suffix] = network === "testnet" ? [0, "_test"] : [1, ""];
  const address = (prefix: string, ...parts: Uint8Array[]) =>
    bech32.encode(prefix + suffix, bech32.toWords(concatBytes(...parts)), false);
  return {
    baseAddress: address("addr", new Uint8Array([shellyNetworkId]), payment, stake),
    rewardAddress: address("stake", new Uint8Array([0xe0 | shellyNetworkId]), stake),
    paymentKeyHash: hex.encode(payment),
    stakeKeyHash: hex.encode(stake),
  };
}

// Agreed names that nothing in the app calls

/** The root key from its bech32 text (CIP-5). Throws for what is none. */
export function generateMasterKeyFromBench32(text: string): TreeKey {
  // The other way to decode puts the text into its error.
  const read = bech32.decodeUnsafe(text, false);
  const key = read && /^(root_xsk|xprv)$/.test(read.prefix) ? bech32.fromWordsUnsafe(read.words) : undefined;
  if (key?.length !== 96) throw new Error("Not a root key");
  return key;
}

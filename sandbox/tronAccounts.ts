import { createHash } from "node:crypto";
import { secp256k1 } from "@noble/curves/secp256k1.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { keccak_256 } from "@noble/hashes/sha3.js";
import { createBase58check, hex } from "@scure/base";

const base58check = createBase58check(sha256);

/** Tron's nodes take and give addresses in two forms: "T…", and hex from "41" on. Here they are kept in hex. */
export const toHex = (address: string) => (address.startsWith("T") ? hex.encode(base58check.decode(address)) : address);
export const toText = (address: string) => base58check.encode(hex.decode(address));

const ownerOf = (publicKey: Uint8Array) => `41${hex.encode(keccak_256(publicKey.subarray(1)).subarray(12))}`;

/** Who has signed a transaction; throws for what is no signature. */
export function signerOf(id: string, signature: string) {
  const bytes = hex.decode(signature);
  const recovered = secp256k1.Signature.fromBytes(bytes.subarray(0, 64), "compact").addRecoveryBit(
    (bytes[64] ?? 0) % 27,
  );
  return ownerOf(recovered.recoverPublicKey(hex.decode(id)).toBytes(false));
}

const bankKey = new Uint8Array(createHash("sha256").update("Tron's bank").digest());
export const BANK = ownerOf(secp256k1.getPublicKey(bankKey, false));

export function signForBank(id: string) {
  const signature = secp256k1.sign(hex.decode(id), bankKey, { prehash: false });
  return hex.encode(new Uint8Array([...signature.toBytes("compact"), 27 + signature.recovery]));
}

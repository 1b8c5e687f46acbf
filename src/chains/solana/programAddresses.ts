import { sha256 } from "@noble/hashes/sha2.js";
import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { base58 } from "@scure/base";
import { isOnEd25519 } from "~/core/ed25519";

// The addresses of the chain's own and of commonly used programs.
export const SYSTEM = "11111111111111111111111111111111";
export const TOKEN = "TokenkegQfeZyiNwAJbNbGKPFXCWuBvf9Ss623VQ5DA";
export const TOKEN_ACCOUNTS = "ATokenGPvbdGVxr1b2hvZbsiqW5xWH25efTNsLJA8knL";
export const RENT = "SysvarRent111111111111111111111111111111111";
export const METADATA = "metaqbxxUerdq28cj1RbAWkYQm3ybzjb6a8bt518x1s";

/** The 32 bytes of an address. Throws when it is invalid. */
export function keyOf(address: string): Uint8Array {
  const bytes = base58.decode(address);
  if (bytes.length !== 32) throw new Error("Not an address");
  return bytes;
}

/** The address of an account that a program owns. It must not be on the curve, so that no private key exists for it. */
export function programAddress(program: string, ...seeds: Uint8Array[]): string {
  for (let bump = 255; bump >= 0; bump--) {
    const end = [new Uint8Array([bump]), keyOf(program), utf8ToBytes("ProgramDerivedAddress")];
    const hash = sha256(concatBytes(...seeds, ...end));
    if (!isOnEd25519(hash)) return base58.encode(hash);
  }
  throw new Error("No address");
}

/** Each takes a phone some milliseconds, and they never change. */
const found = new Map<string, string>();

/** The account that holds an owner's tokens of one mint. */
export function tokenAccountOf(
  owner: string,
  mint: string,
  tokenProgram = TOKEN,
  accountProgram = TOKEN_ACCOUNTS,
): string {
  const seeds = [owner, tokenProgram, mint];
  const name = [accountProgram, ...seeds].join(" ");
  const account = found.get(name) ?? programAddress(accountProgram, ...seeds.map(keyOf));
  found.set(name, account);
  return account;
}

/** The account with a token's or a collectible's metadata. */
export const metadataAccountOf = (mint: string) =>
  programAddress(METADATA, utf8ToBytes("metadata"), keyOf(METADATA), keyOf(mint));

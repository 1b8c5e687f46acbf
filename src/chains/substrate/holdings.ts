import { blake2b } from "@noble/hashes/blake2.js";
import { hex } from "@scure/base";
import { substrateAccount } from "~/core/substrateAddress";

/** What an account holds, in base units. */
export interface Holdings {
  free: bigint;
  reserved: bigint;
  /** Locked by staking, votes and the like. */
  frozen: bigint;
}

const NOTHING: Holdings = { free: 0n, reserved: 0n, frozen: 0n };

/**
 * The hashes of "System" and "Account". Constant on all Substrate chains, so that balances can be read without the
 * runtime's metadata.
 */
const ACCOUNTS = "0x26aa394eea5630e07c48ae0c9558cef7b99d880ec681799c0cf30e8886371da9";

/** The public key in an address. Throws when it is invalid. */
export function accountOf(address: string): Uint8Array {
  const account = substrateAccount(address);
  if (!account) throw new Error("Not an address");
  return account;
}

/** The storage key of an account. */
export function accountKey(address: string): string {
  const account = accountOf(address);
  return ACCOUNTS + hex.encode(blake2b(account, { dkLen: 16 })) + hex.encode(account);
}

/** Little-endian. */
export const readNumber = (bytes: Uint8Array): bigint =>
  bytes.reduceRight((sum, byte) => (sum << 8n) | BigInt(byte), 0n);

function larger(one: bigint, other: bigint) {
  if (one > other) return one;
  return other;
}

/** The counters at the beginning differ between runtimes; the last 64 bytes are always four amounts. */
export function readHoldings(stored: string | null): Holdings {
  if (!stored) return NOTHING;
  const bytes = hex.decode(stored.slice(2)).slice(-64);
  if (bytes.length < 64) throw new Error("The chain keeps its accounts in another way");
  const [free = 0n, reserved = 0n, third = 0n, fourth = 0n] = [0, 16, 32, 48].map((at) =>
    readNumber(bytes.subarray(at, at + 16)),
  );
  // Older runtimes store two frozen amounts, newer ones an amount and flags, whose highest bit marks the new form.
  const isNewer = fourth >> 127n === 1n;
  return { free, reserved, frozen: isNewer ? larger(third - reserved, 0n) : larger(third, fourth) };
}

/** What can be paid, fee included, without closing the account. */
export const spendable = ({ free, frozen }: Holdings, minimumBalance: bigint): bigint =>
  larger(free - larger(frozen, minimumBalance), 0n);

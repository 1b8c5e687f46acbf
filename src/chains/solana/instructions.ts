/*
 * Builds single steps of a Solana transaction as plain data, without signing or sending. Each
 * builder lists the accounts in the order in which the called program expects them and packs the
 * arguments into bytes. `compileMessage` later merges the rights of all steps and replaces each
 * address by its place.
 */
import { concatBytes } from "@noble/hashes/utils.js";
import { RENT, SYSTEM, TOKEN, TOKEN_ACCOUNTS, tokenAccountOf } from "./programAddresses";

export interface AccountUse {
  pubkey: string;
  isSigner: boolean;
  isWritable: boolean;
}

/** One step of a transaction: the call of a program, with the accounts that it uses. */
export interface Instruction {
  programId: string;
  /**
   * Programs tell accounts apart by position, so reordering these changes the call's meaning.
   */
  keys: AccountUse[];
  data: Uint8Array;
}

type Use = "reads" | "writes" | "signs" | "signs and writes";

/**
 * Reads the rights from the wording: "signs and writes" passes both tests, "reads" neither.
 */
export const accountMeta = (pubkey: string, how: Use = "reads"): AccountUse => ({
  pubkey,
  isSigner: how.startsWith("signs"),
  isWritable: how.endsWith("writes"),
});

function u64(value: bigint) {
  const bytes = new Uint8Array(8);
  // Lowest byte first: 258n becomes 2, 1 and six zeros. Values outside 64 bits wrap without an
  // error.
  new DataView(bytes.buffer).setBigUint64(0, value, true);
  return bytes;
}

/**
 * Twelve bytes of data: a four-byte prefix, then the lamports.
 */
export const transfer = (from: string, to: string, lamports: bigint): Instruction => ({
  programId: SYSTEM,
  keys: [accountMeta(from, "signs and writes"), accountMeta(to, "writes")],
  data: concatBytes(new Uint8Array([2, 0, 0, 0]), u64(lamports)),
});

/** Creates an owner's account for tokens of one mint, unless it exists. */
export const createIdempotentAssociatedTokenAccountInstruction = (
  payer: string,
  account: string,
  owner: string,
  mint: string,
  tokenProgram = TOKEN,
  accountProgram = TOKEN_ACCOUNTS,
): Instruction => ({
  programId: accountProgram,
  keys: [
    accountMeta(payer, "signs and writes"),
    accountMeta(account, "writes"),
    ...[owner, mint, SYSTEM, tokenProgram, RENT].map((address) => accountMeta(address)),
  ],
  data: new Uint8Array([1]),
});

/** The chain checks the decimals, and refuses wrong ones. */
export const transferToken = (
  from: string,
  to: string,
  mint: string,
  units: bigint,
  decimals: number,
): Instruction => ({
  programId: TOKEN,
  keys: [
    accountMeta(tokenAccountOf(from, mint), "writes"),
    accountMeta(mint),
    accountMeta(tokenAccountOf(to, mint), "writes"),
    accountMeta(from, "signs"),
  ],
  data: concatBytes(new Uint8Array([12]), u64(units), new Uint8Array([decimals])),
});

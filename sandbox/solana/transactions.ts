import { base58 } from "@scure/base";
import type { FailedTransactionMetadata } from "litesvm/dist/internal.js";

export interface Instruction {
  program: string;
  accounts: string[];
  data: Uint8Array;
}

export interface Transaction {
  signatures: string[];
  version: number | "legacy";
  /** How many accounts have signed, and how many of each kind are only read. */
  counts: [signers: number, readSigners: number, readOthers: number];
  accounts: string[];
  blockhash: string;
  instructions: Instruction[];
}

/** What stands in a transaction's bytes. */
export function parse(bytes: Uint8Array): Transaction {
  let at = 0;
  const take = (length: number) => {
    at += length;
    return bytes.subarray(at - length, at);
  };
  const byte = () => take(1)[0] ?? 0;
  function short() {
    let value = 0;
    for (let shift = 0; ; shift += 7) {
      const next = byte();
      value |= (next & 127) << shift;
      if (next < 128) return value;
    }
  }
  const list = <Item>(read: () => Item) => Array.from({ length: short() }, read);

  const signatures = list(() => base58.encode(take(64)));
  const version = (bytes[at] ?? 0) & 128 ? byte() & 127 : "legacy";
  const counts: Transaction["counts"] = [byte(), byte(), byte()];
  const accounts = list(() => base58.encode(take(32)));
  const blockhash = base58.encode(take(32));
  const account = () => accounts[byte()] ?? "";
  const instructions = list(() => ({ program: account(), accounts: list(account), data: take(short()) }));
  return { signatures, version, counts, accounts, blockhash, instructions };
}

/** What the chain says against a transaction, in its names and in its words. */
export interface Failure {
  reason: unknown;
  words: string;
}

const NAMES = [
  "AccountInUse",
  "AccountLoadedTwice",
  "AccountNotFound",
  "ProgramAccountNotFound",
  "InsufficientFundsForFee",
  "InvalidAccountForFee",
  "AlreadyProcessed",
  "BlockhashNotFound",
];
const WORDS: Record<string, string> = {
  AccountNotFound: "Attempt to debit an account but found no record of a prior credit.",
  InsufficientFundsForFee: "Insufficient funds for fee",
};

/** Nothing when it has worked, or would. */
export function failureIn(result: FailedTransactionMetadata | object): Failure | undefined {
  if (!("err" in result)) return undefined;
  const error = result.err();
  if (typeof error === "number") {
    const name = NAMES[error] ?? `Error${error}`;
    return { reason: name, words: WORDS[name] ?? name };
  }
  if ("accountIndex" in error) {
    const { accountIndex } = error;
    const words = `Transaction results in an account (${accountIndex}) with insufficient funds for rent`;
    return { reason: { InsufficientFundsForRent: { account_index: accountIndex } }, words };
  }
  if (!("err" in error)) return { reason: String(error), words: String(error) };
  const inner = error.err();
  const code = typeof inner === "object" && "code" in inner ? inner.code : undefined;
  const said = code === undefined ? String(inner) : `custom program error: 0x${code.toString(16)}`;
  return {
    reason: { InstructionError: [error.index, code === undefined ? String(inner) : { Custom: code }] },
    words: `Error processing Instruction ${error.index}: ${said}`,
  };
}

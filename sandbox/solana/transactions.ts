/*
 * Turns raw transaction bytes into readable fields, and the engine's errors into the pair that a
 * node reports: a structured reason and a sentence. The engine gives errors as a number or as one
 * of several objects, which are told apart by the fields they have.
 */
import { base58 } from "@scure/base";
import type { FailedTransactionMetadata } from "litesvm/dist/internal.js";
import { type ReadMessage, readMessage, readTransaction } from "~/chains/solana/transaction";

export interface Transaction extends ReadMessage {
  signatures: string[];
}

/**
 * Signatures come out in base58, in their order; the first one serves as the transaction's id.
 */
export function parse(bytes: Uint8Array): Transaction {
  const { signatures, message } = readTransaction(bytes);
  return { signatures: signatures.map((signature) => base58.encode(signature)), ...readMessage(message) };
}

/** What the chain says against a transaction, in its names and in its words. */
export interface Failure {
  reason: unknown;
  words: string;
}

/**
 * The engine's number is the index, so the order matters: 7 is "BlockhashNotFound", and 8 lies
 * past the end and becomes "Error8".
 */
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
  // An error without details of an instruction is given by its text alone.
  if (!("err" in error)) return { reason: String(error), words: String(error) };
  const inner = error.err();
  // Only a program's own error has a code. It is kept as a number in the reason and written in hex
  // in the words: 6000 reads 0x1770.
  const code = typeof inner === "object" && "code" in inner ? inner.code : undefined;
  const said = code === undefined ? String(inner) : `custom program error: 0x${code.toString(16)}`;
  return {
    reason: { InstructionError: [error.index, code === undefined ? String(inner) : { Custom: code }] },
    words: `Error processing Instruction ${error.index}: ${said}`,
  };
}

import { base58 } from "@scure/base";
import { ed25519 } from "~/keys/curves";
import type { Instruction } from "./instructions";
import { compileMessage, sealMessage } from "./message";

/** A message and its signatures: one for each signer, all zeros until they have signed. */
export interface Transaction {
  message: Uint8Array;
  signatures: Uint8Array[];
}

export interface ReadInstruction {
  program: string;
  /** "" for an account that is named by a lookup table. */
  accounts: string[];
  data: Uint8Array;
}

export interface ReadMessage {
  version: number | "legacy";
  /** How many accounts sign, and how many of the signing and of the other ones are read-only. */
  counts: [signers: number, readSigners: number, readOthers: number];
  accounts: string[];
  blockhash: string;
  instructions: ReadInstruction[];
}

/** Reads bytes one after another. Throws when they end too early. */
function reader(bytes: Uint8Array) {
  let at = 0;
  const take = (length: number) => {
    at += length;
    if (at > bytes.length) throw new Error("Cut off");
    return bytes.slice(at - length, at);
  };
  const byte = () => take(1)[0] as number;
  const short = () => {
    let value = 0;
    for (let shift = 0; shift < 21; shift += 7) {
      const next = byte();
      value |= (next & 127) << shift;
      if (next < 128) return value;
    }
    throw new Error("Not a length");
  };
  const list = <Item>(read: () => Item) => Array.from({ length: short() }, read);
  return { take, byte, short, list, rest: () => bytes.slice(at) };
}

/** Throws for bytes that are no transaction's message. */
export function readMessage(bytes: Uint8Array): ReadMessage {
  const { take, byte, short, list } = reader(bytes);
  const first = byte();
  const version = first & 128 ? first & 127 : "legacy";
  const counts: ReadMessage["counts"] = [version === "legacy" ? first : byte(), byte(), byte()];
  const accounts = list(() => base58.encode(take(32)));
  const blockhash = base58.encode(take(32));
  const account = () => accounts[byte()] ?? "";
  const instructions = list(() => ({ program: account(), accounts: list(account), data: take(short()) }));
  if (!counts[0] || counts[0] > accounts.length) throw new Error("Nobody signs this");
  return { version, counts, accounts, blockhash, instructions };
}

export function readTransaction(bytes: Uint8Array): Transaction {
  const { take, list, rest } = reader(bytes);
  const signatures = list(() => take(64));
  return { signatures, message: rest() };
}

/** No transaction is longer. */
const LONGEST = 1232;

/** Signing such bytes as a text would sign a payment. */
export function isTransactionMessage(bytes: Uint8Array): boolean {
  if (bytes.length > LONGEST) return false;
  try {
    return Boolean(readMessage(bytes));
  } catch {
    return false;
  }
}

export function prepare(payer: string, blockhash: string, instructions: Instruction[]): Transaction {
  const message = compileMessage(payer, blockhash, instructions);
  return { message, signatures: Array.from({ length: message[0] as number }, () => new Uint8Array(64)) };
}

/** Adds a signature. Throws when the transaction does not require this signer. */
export function withSignature(
  { message, signatures }: Transaction,
  signer: string,
  signature: Uint8Array,
): Transaction {
  const { accounts, counts } = readMessage(message);
  const place = accounts.slice(0, counts[0]).indexOf(signer);
  if (place < 0 || signature.length !== 64) throw new Error("Not one of its signers");
  return {
    message,
    signatures: Array.from({ length: counts[0] }, (_, at) =>
      at === place ? signature : (signatures[at] ?? new Uint8Array(64)),
    ),
  };
}

export const sign = (transaction: Transaction, signer: string, secret: Uint8Array): Transaction =>
  withSignature(transaction, signer, ed25519.sign(transaction.message, secret));

/** The bytes to send. */
export const serialize = ({ message, signatures }: Transaction) => sealMessage(message, ...signatures);

import { concatBytes } from "@noble/hashes/utils.js";
import { type AccountUse, accountMeta, type Instruction } from "./instructions";
import { keyOf } from "./programAddresses";

/** Seven bits a byte, the lowest first. */
function shortLength(length: number) {
  const bytes: number[] = [];
  for (let rest = length; ; rest >>= 7) {
    if (rest < 128) return new Uint8Array([...bytes, rest]);
    bytes.push((rest & 127) | 128);
  }
}

/** Lower case first. Not localeCompare: its order differs between phones. */
function inDictionaryOrder(a: string, b: string) {
  const [x, y] = [a.toLowerCase(), b.toLowerCase()];
  if (x === y) return a === b ? 0 : a > b ? -1 : 1;
  return x < y ? -1 : 1;
}

/** Every account once, with the rights that all instructions together need. */
function accountsIn(payer: string, instructions: Instruction[]): AccountUse[] {
  const known = new Map([[payer, accountMeta(payer, "signs and writes")]]);
  for (const { programId, keys } of instructions) {
    for (const { pubkey, isSigner, isWritable } of [...keys, accountMeta(programId)]) {
      const before = known.get(pubkey);
      known.set(pubkey, {
        pubkey,
        isSigner: isSigner || before?.isSigner === true,
        isWritable: isWritable || before?.isWritable === true,
      });
    }
  }
  const rank = ({ pubkey, isSigner, isWritable }: AccountUse) =>
    pubkey === payer ? 0 : 1 + (isSigner ? 0 : 2) + (isWritable ? 0 : 1);
  return [...known.values()].sort((a, b) => rank(a) - rank(b) || inDictionaryOrder(a.pubkey, b.pubkey));
}

/**
 * The bytes to sign. A web page attaches our signature to bytes that it has built itself, so the accounts must be in
 * the standard order.
 */
export function compileMessage(payer: string, blockhash: string, instructions: Instruction[]): Uint8Array {
  const accounts = accountsIn(payer, instructions);
  const placeOf = (pubkey: string) => accounts.findIndex((account) => account.pubkey === pubkey);
  const [signers, others] = [accounts.filter((one) => one.isSigner), accounts.filter((one) => !one.isSigner)];
  const readOnly = (some: AccountUse[]) => some.filter(({ isWritable }) => !isWritable).length;
  return concatBytes(
    new Uint8Array([signers.length, readOnly(signers), readOnly(others)]),
    shortLength(accounts.length),
    ...accounts.map(({ pubkey }) => keyOf(pubkey)),
    keyOf(blockhash),
    shortLength(instructions.length),
    ...instructions.map(({ programId, keys, data }) =>
      concatBytes(
        new Uint8Array([placeOf(programId)]),
        shortLength(keys.length),
        new Uint8Array(keys.map(({ pubkey }) => placeOf(pubkey))),
        shortLength(data.length),
        data,
      ),
    ),
  );
}

/** The bytes to send: a message with its signatures, in the order of its signers. */
export const sealMessage = (message: Uint8Array, ...signatures: Uint8Array[]) =>
  concatBytes(shortLength(signatures.length), ...signatures, message);

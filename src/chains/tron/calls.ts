import { hex } from "@scure/base";
import { hexToAscii } from "~/core/texts";
import { addressStrToHex } from "./hexAddress";

// Encodes calls of contracts and decodes their answers: words of 32 bytes, in hex.

const WORD = 64;

export const addressWord = (address: string) => addressStrToHex(address).slice(2).padStart(WORD, "0");
const numberWord = (value: bigint) => value.toString(16).padStart(WORD, "0");

/** The arguments of "transfer(address,uint256)". */
export const transferWords = (to: string, units: bigint) => addressWord(to) + numberWord(units);

export function readNumber(answer: string): bigint {
  if (!/^[\da-f]{64}$/i.test(answer)) throw new Error("Not a number");
  return BigInt(`0x${answer}`);
}

/** Offset, length and text; some old tokens answer 32 bytes, padded with zeros. */
export function readText(answer: string): string {
  if (answer.length === WORD) return hexToAscii(answer.replace(/(00)+$/, ""));
  const length = Number(readNumber(answer.slice(WORD, 2 * WORD)));
  return new TextDecoder().decode(hex.decode(answer.slice(2 * WORD)).subarray(0, length));
}

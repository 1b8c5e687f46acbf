import { base58, hex } from "@scure/base";

const DIGITS = "123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz";

function numberIn(text: string): bigint {
  // Up to here a plain number is exact.
  if (text.length < 10) return BigInt([...text].reduce((sum, digit) => sum * 58 + DIGITS.indexOf(digit), 0));
  const half = text.length >> 1;
  return numberIn(text.slice(0, half)) * 58n ** BigInt(text.length - half) + numberIn(text.slice(half));
}

/** For texts of any length. The library's time grows with their square: a hundred thousand letters take it half a minute. */
export function decodeBase58(text: string): Uint8Array {
  if (text.length < 200 || /[^1-9A-HJ-NP-Za-km-z]/.test(text)) return base58.decode(text);
  const zeros = text.search(/[^1]|$/);
  const rest = numberIn(text.slice(zeros)).toString(16);
  return hex.decode(
    "00".repeat(zeros) + (zeros === text.length ? "" : rest.padStart(rest.length + (rest.length % 2), "0")),
  );
}

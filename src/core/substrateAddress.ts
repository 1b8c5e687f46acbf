import { blake2b } from "@noble/hashes/blake2.js";
import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { base58, hex } from "@scure/base";

/** Account numbers, which are shorter, cannot be paid. The curve that EVM chains use has keys of 33 bytes. */
const isKey = ({ length }: Uint8Array) => length === 32 || length === 33;

function decode(text: string): Uint8Array | undefined {
  if (text.startsWith("0x")) return hex.decode(text.slice(2));
  const bytes = base58.decode(text);
  const [first = 0xff] = bytes;
  const hash = blake2b(concatBytes(utf8ToBytes("SS58PRE"), bytes.subarray(0, -2)));
  const isWhole = first < 128 && bytes.at(-2) === hash[0] && bytes.at(-1) === hash[1];
  return isWhole ? bytes.slice(first < 64 ? 1 : 2, -2) : undefined;
}

/** The public key in an address of any Substrate network, or in hex. Undefined when the text is neither. */
export function substrateKey(text: string): Uint8Array | undefined {
  // Decoding base 58 takes the square of the length.
  if (text.length > 100) return undefined;
  try {
    const key = decode(text);
    return key && isKey(key) ? key : undefined;
  } catch {
    return undefined;
  }
}

/** The account that an address stands for, the same on all networks: 32 bytes. A longer key is known by its hash. */
export function substrateAccount(text: string): Uint8Array | undefined {
  const key = substrateKey(text);
  return key?.length === 33 ? blake2b(key, { dkLen: 32 }) : key;
}

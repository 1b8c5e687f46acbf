import { keccak_256 } from "@noble/hashes/sha3.js";
import { hex } from "@scure/base";

// Lists ask for the same addresses again and again, and hashing is slow on a phone.
const checksums = new Map<string, string>();

function withChecksum(address: string): string {
  const digits = address.slice(2).toLowerCase();
  let answer = checksums.get(digits);
  if (!answer) {
    const hash = hex.encode(keccak_256(digits));
    answer = `0x${digits.replace(/[a-f]/g, (digit, at) => ((hash[at] ?? "") > "7" ? digit.toUpperCase() : digit))}`;
    if (checksums.size > 20000) checksums.clear();
    checksums.set(digits, answer);
  }
  return answer;
}

/** Stands for a chain's native coin where a token address is expected. */
export const ZERO_ADDRESS = "0x0000000000000000000000000000000000000000";

/** The same in requests for swap routes. */
export const AddressZero = ZERO_ADDRESS;

/** An EVM address. Letters of mixed case are a checksum, and it must be right. */
export function checkIsAddress(text: string): boolean {
  if (!/^0x[0-9a-f]{40}$/i.test(text)) return false;
  const digits = text.slice(2);
  return digits === digits.toLowerCase() || digits === digits.toUpperCase() || text === withChecksum(text);
}

/** The EIP-55 form, or "" for anything that is no EVM address. */
export const isAddress = (text: string): string => (checkIsAddress(text) ? withChecksum(text) : "");

/** The EIP-55 form; what is no EVM address, or belongs to another family, stays as it is. */
export const getCheckSumAddress = (address: string, chainId?: number): string =>
  chainId !== undefined && chainId < 0 ? address : isAddress(address) || address;

/** Whether two EVM addresses are the same; false when one of them is none. */
export const compareChecksumAddress = (a: string, b: string): boolean =>
  checkIsAddress(b) && isAddress(a) === isAddress(b);

import { blake2b } from "@noble/hashes/blake2.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { keccak_256 } from "@noble/hashes/sha3.js";
import { base58, createBase58check, hex } from "@scure/base";
import { readCardanoAddress } from "./cardanoAddress";
import { NonEVMChainId } from "./chainIds";
import { isOnEd25519 } from "./ed25519";

// Every check works without a network and answers false instead of throwing.

/** The bytes behind a base 58 text, or none. Its cost grows with the square of the length, hence the limit. */
function fromBase58(text: string, coder = base58): Uint8Array {
  try {
    return text.length > 100 ? new Uint8Array() : coder.decode(text);
  } catch {
    return new Uint8Array();
  }
}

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

/** A public key: 32 bytes, or 33 for the curve that EVM chains use. */
const isKeyLength = (length: number) => length === 32 || length === 33;

/** A Substrate address of any network, or a public key in hex. Account numbers, which are shorter, cannot be paid. */
export function checkIsPolkadotAddress(text: string): boolean {
  if (text.startsWith("0x")) return /^0x([0-9a-f]{2})+$/i.test(text) && isKeyLength(text.length / 2 - 1);
  const bytes = fromBase58(text);
  const [first = 0xff] = bytes;
  const prefix = first < 64 ? 1 : 2;
  if (first > 127 || !isKeyLength(bytes.length - prefix - 2)) return false;
  const body = bytes.subarray(0, -2);
  const hash = blake2b(new Uint8Array([...new TextEncoder().encode("SS58PRE"), ...body]));
  return bytes.at(-2) === hash[0] && bytes.at(-1) === hash[1];
}

/** The VYN chain and Polkadot write addresses alike. */
export const checkIsPolkadotAddress2 = checkIsPolkadotAddress;

/** A wallet on Solana. An account that a program owns is none: nobody holds its key. */
export const checkIsSolanaAddress = (text: string): boolean => isOnEd25519(fromBase58(text));

/** What can be a token's mint, program-owned or not. Whether one stands there, only the chain can say. */
export const checkIsSolanaTokenAddress = (text: string): boolean => fromBase58(text).length === 32;

export const checkIsCardanoAddress = (text: string): boolean => readCardanoAddress(text) !== undefined;

const tronCoder = createBase58check(sha256);

export function checkIsTronAddress(text: string): boolean {
  const bytes = fromBase58(text, tronCoder);
  return bytes.length === 21 && bytes[0] === 0x41;
}

const checks: Partial<Record<number, (text: string) => boolean>> = {
  [NonEVMChainId.VYC]: checkIsPolkadotAddress,
  [NonEVMChainId.SOL]: checkIsSolanaAddress,
  [NonEVMChainId.ADA]: checkIsCardanoAddress,
  [NonEVMChainId.DOT]: checkIsPolkadotAddress2,
  [NonEVMChainId.TRON]: checkIsTronAddress,
};

/** Whether the text is an address of that chain's kind. */
export const checkIsAddressByChain = (chainId: number, text: string): boolean =>
  (checks[chainId] ?? checkIsAddress)(text);

/** Any address except Cardano's. */
export const checkIsAddressMultichain = (text: string): boolean =>
  [checkIsAddress, checkIsPolkadotAddress, checkIsSolanaAddress, checkIsTronAddress].some((check) => check(text));

/** Any address. */
export const checkIsAddressMultichain2 = (text: string): boolean =>
  checkIsAddressMultichain(text) || checkIsCardanoAddress(text);

export function checkIsTokenAddressByChain(chainId: number, text: string): boolean {
  if (chainId === NonEVMChainId.SOL) return checkIsSolanaTokenAddress(text);
  return chainId === NonEVMChainId.TRON ? checkIsTronAddress(text) : checkIsAddress(text);
}

export const checkIsTokenAddressMultichain = (text: string): boolean =>
  checkIsAddress(text) || checkIsSolanaTokenAddress(text) || checkIsTronAddress(text);

/** Both ends of an address, whatever its length. */
export const formatDisplayAddress = (text: string, n = 6): string =>
  text ? `${text.slice(0, n)}...${text.slice(-n)}` : "";

/** Both ends of a text that is longer than they are. */
export const formatDisplayLongText = (text: string, n = 6): string =>
  text && text.length > 2 * n ? formatDisplayAddress(text, n) : text || "";

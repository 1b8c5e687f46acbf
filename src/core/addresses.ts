import { blake2b } from "@noble/hashes/blake2.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { base58, createBase58check } from "@scure/base";
import { normalizeToAddress } from "./cardanoAddress";
import { NonEVMChainId } from "./chainIds";
import { isOnEd25519 } from "./ed25519";
import { checkIsAddress } from "./evmAddress";

// Every check works without a network and answers false instead of throwing.

/** The bytes behind a base 58 text, or none. Its cost grows with the square of the length, hence the limit. */
function fromBase58(text: string, coder = base58): Uint8Array {
  try {
    return text.length > 100 ? new Uint8Array() : coder.decode(text);
  } catch {
    return new Uint8Array();
  }
}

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

export const checkIsCardanoAddress = (text: string): boolean => normalizeToAddress(text) !== undefined;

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

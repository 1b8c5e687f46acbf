import { sha256 } from "@noble/hashes/sha2.js";
import { base58, createBase58check } from "@scure/base";
import { normalizeToAddress } from "./cardanoAddress";
import { NonEVMChainId } from "./chainIds";
import { isOnEd25519 } from "./ed25519";
import { checkIsAddress } from "./evmAddress";
import { substrateKey } from "./substrateAddress";

// Every check works without a network and answers false instead of throwing.

/** The bytes behind a base 58 text, or none. Its cost grows with the square of the length, hence the limit. */
function fromBase58(text: string, coder = base58): Uint8Array {
  try {
    return text.length > 100 ? new Uint8Array() : coder.decode(text);
  } catch {
    return new Uint8Array();
  }
}

/** A Substrate address of any network, or a public key in hex. */
export const checkIsPolkadotAddress = (text: string): boolean => substrateKey(text) !== undefined;

/** A user's address on Solana. A program's is none: it has no private key. */
export const checkIsSolanaAddress = (text: string): boolean => isOnEd25519(fromBase58(text));

/** What can be a token's mint, program-owned or not. Whether one stands there, only the chain can say. */
export const checkIsSolanaTokenAddress = (text: string): boolean => fromBase58(text).length === 32;

export const checkIsCardanoAddress = (text: string): boolean => normalizeToAddress(text) !== undefined;

const tronCoder = createBase58check(sha256);

export function checkIsTronAddress(text: string): boolean {
  const bytes = fromBase58(text, tronCoder);
  return bytes.length === 21 && bytes[0] === 0x41;
}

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

// Agreed names that nothing in the app calls

/** The VYN chain and Polkadot write addresses alike. */
export const checkIsPolkadotAddress2 = checkIsPolkadotAddress;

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

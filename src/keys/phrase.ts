import { generateMnemonic, mnemonicToEntropy, validateMnemonic } from "@scure/bip39";
import { wordlist } from "@scure/bip39/wordlists/english";
import { kdf } from "~/platform/kdf";
import type { Bytes } from "~/platform/kdf/api";

/** Twelve words from the secure random source. */
export const createPhrase = () => generateMnemonic(wordlist, 128);

/** A phrase as it was typed or pasted. Between its words one blank is expected: `isPhrase` refuses two. */
export const tidyPhrase = (typed: string) => typed.trim().toLowerCase();

/** 12 to 24 English words with a valid checksum. */
export const isPhrase = (text: string) => validateMnemonic(text, wordlist);

/** The bytes that the words encode. Cardano and Substrate keys are derived from these, all others from the seed. */
export function phraseEntropy(phrase: string): Uint8Array {
  // The library's own error would contain a word of the phrase.
  if (!isPhrase(phrase)) throw new Error("Not a recovery phrase");
  return mnemonicToEntropy(phrase, wordlist);
}

/** PBKDF2 with SHA-512, in native code: in plain JavaScript it takes a phone seconds. */
export async function stretch(password: Bytes, salt: Bytes, rounds: number, length: number): Promise<Uint8Array> {
  const key = await kdf.pbkdf2({ hash: "sha512", password, salt, rounds, length });
  if (!key) throw new Error("This device cannot derive keys");
  return key;
}

/** The 64 bytes from which EVM, Solana and Tron keys are derived. */
export const phraseSeed = (phrase: string) => stretch(phrase.normalize("NFKD"), "mnemonic", 2048, 64);

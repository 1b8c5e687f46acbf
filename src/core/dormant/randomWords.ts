import { wordlist } from "@scure/bip39/wordlists/english";
import { randomIndex } from "../texts";

/** Random English words, for names and samples. Never a recovery phrase: its randomness is not good enough. */
export const createWordRandoms = (count = 2) =>
  Array.from({ length: count }, () => wordlist[randomIndex(wordlist.length)]);

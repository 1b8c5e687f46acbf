import { hex } from "@scure/base";
import { decryptMessage, encryptMessage } from "./cipher";
import { evmPrivateKey } from "./derivation/evm";
import { miniSecret } from "./derivation/substrate";
import { createKey } from "./memoCipher";
import { isPhrase, phraseSeed } from "./phrase";

/** What the secure store keeps of a wallet. All of it is derived from the phrase; older releases left some of it out. */
export interface SensitiveWalletRecord {
  mnemonic: string;
  /** For the EVM chains: "0x" and 64 digits. */
  privatekey: string;
  /** 128 digits. */
  seed?: string;
  /** For the Substrate chains: "0x" and 64 digits. */
  seedVYN?: string;
  /** False or absent: `seedVYN` was derived by an earlier rule and must not be used. */
  isCorrectSeedVYN?: boolean;
}

/** The record's seed, or "" when neither it nor the phrase is there. */
export const seedOf = async ({ seed, mnemonic }: SensitiveWalletRecord): Promise<string> =>
  seed || (mnemonic && hex.encode(await phraseSeed(mnemonic)));

/** The record's Substrate secret, or "" when neither a usable one nor the phrase is there. */
export const seedVYNOf = async ({ seedVYN, isCorrectSeedVYN, mnemonic }: SensitiveWalletRecord): Promise<string> =>
  (isCorrectSeedVYN && seedVYN) || (mnemonic && (await miniSecret(mnemonic)));

/** Three empty texts when the phrase is invalid. */
async function getPrivateKeyAndSeedFromMnemonic(mnemonic: string) {
  if (!isPhrase(mnemonic)) return { privateKey: "", seed: "", seedVYN: "" };
  const [seed, seedVYN] = await Promise.all([phraseSeed(mnemonic).then(hex.encode), miniSecret(mnemonic)]);
  return { privateKey: evmPrivateKey(seed), seed, seedVYN };
}

/** The whole record of a phrase; undefined when it is invalid. */
export async function recordOf(mnemonic: string) {
  const { privateKey, seed, seedVYN } = await getPrivateKeyAndSeedFromMnemonic(mnemonic);
  if (privateKey) return { mnemonic, privatekey: privateKey, seed, seedVYN, isCorrectSeedVYN: true };
}

// Agreed names that nothing in the app calls

export const walletKeys = { getPrivateKeyAndSeedFromMnemonic, createKey, encryptMessage, decryptMessage };

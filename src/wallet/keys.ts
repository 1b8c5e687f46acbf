import { sha256 } from "@noble/hashes/sha2.js";
import { hex } from "@scure/base";
import { buildConfig } from "~/platform/config";
import { decryptMessage, encryptMessage } from "./cipher";
import { evmPrivateKey } from "./evm";
import { isPhrase, phraseSeed } from "./phrase";
import { miniSecret } from "./substrate";

/** What the secure store keeps of a wallet. Everything follows from the phrase; older releases left some of it out. */
export interface SensitiveWalletRecord {
  mnemonic: string;
  /** For the EVM chains: "0x" and 64 digits. */
  privatekey: string;
  /** 128 digits. */
  seed?: string;
  /** For the Substrate chains: "0x" and 64 digits. */
  seedVYN?: string;
  /** False or absent: `seedVYN` comes from an earlier rule and is of no use. */
  isCorrectSeedVYN?: boolean;
}

const seedOf = async (phrase: string) => hex.encode(await phraseSeed(phrase));

/** Three empty texts when the phrase is none. */
async function getPrivateKeyAndSeedFromMnemonic(mnemonic: string) {
  if (!isPhrase(mnemonic)) return { privateKey: "", seed: "", seedVYN: "" };
  const [seed, seedVYN] = await Promise.all([seedOf(mnemonic), miniSecret(mnemonic)]);
  return { privateKey: evmPrivateKey(seed), seed, seedVYN };
}

/** A record's secrets, with what is missing in it derived from its phrase. */
export async function completeSecrets({ mnemonic, seed, seedVYN, isCorrectSeedVYN }: SensitiveWalletRecord) {
  return {
    mnemonic,
    seed: seed || (mnemonic && (await seedOf(mnemonic))),
    seedVYN: (isCorrectSeedVYN && seedVYN) || (mnemonic && (await miniSecret(mnemonic))),
  };
}

export const walletKeys = {
  getPrivateKeyAndSeedFromMnemonic,
  /** The passphrase of the memos from one address to another. Letter case counts. */
  createKey: (from: string, to: string) =>
    hex.encode(sha256(new TextEncoder().encode(buildConfig.KEY_APP + from + to))),
  encryptMessage,
  decryptMessage,
};

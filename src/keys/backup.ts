import { base64, hex } from "@scure/base";
import type { ChainRecord, Network } from "~/chains/catalogue/types";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { create_UUID } from "~/core/ids";
import { kdf } from "~/platform/kdf";
import { secureStore } from "~/platform/secureStore";
import type { WalletInfo } from "~/store/wallet/state";
import { decryptMessage, encryptMessage } from "./cipher";
import { evmAddress } from "./derivation/evm";
import { addressesOf } from "./deriveAddresses";
import { recordOf, type SensitiveWalletRecord } from "./walletRecord";

interface ScryptParameters {
  /** Base64 of the salt text. */
  salt: string;
  n: number;
  dklen: number;
  p: number;
  r: number;
}

/** The file in the user's cloud. Other programs may read it, so names, order and encoding must not change. */
export interface WalletBackupFile {
  id: string;
  version: 3;
  crypto: {
    /** Base64 of the text that `encryptMessage` makes, which is Base64 itself. */
    cipherText: string;
    kdf: "scrypt";
    kdfparams: ScryptParameters;
  };
  activeAccounts: { coin?: string; derivationPath?: string; address?: string }[];
}

/** The derivation paths that are written into the file, for other programs. The app itself uses those in `derivation/`. */
export const DerivePathByChain: Readonly<Record<string, string>> = {
  evm: "m/44'/60'/0'/0/0",
  dot: "m/44'/354'/0'/0/0",
  tron: "m/44'/195'/0'",
  solana: "m/44'/501'/0'",
  cardano: "m/44'/1815'/0'/0/0",
};

/** The plaintext: the secure store's entry, unchanged, and the wallet's public record. */
export interface BackupContent {
  key: string;
  wallet: WalletInfo;
}

const toBase64 = (text: string) => base64.encode(new TextEncoder().encode(text));
const fromBase64 = (text: string) => new TextDecoder().decode(base64.decode(text));

const MAX_MEMORY = 256 * 1024 * 1024;

/** The cipher's passphrase: the password's scrypt hash, in lower-case hex. */
async function passphrase(password: string, { salt, n, r, p, dklen }: ScryptParameters): Promise<string> {
  // The file sets scrypt's cost. A manipulated one must not exhaust the device's memory.
  if (!(128 * n * r <= MAX_MEMORY && p <= 16 && dklen <= 1024)) throw new Error("Unreasonable scrypt parameters");
  const key = await kdf.scrypt({ password, salt: fromBase64(salt), n, r, p, length: dklen });
  if (!key) throw new Error("This device cannot derive the key");
  return hex.encode(key);
}

/** The text of a backup file. Only the password is needed to open it. `chains`: those that it lists accounts for. */
export async function encryptWallet(
  address: string,
  password: string,
  wallet: WalletInfo,
  chains: readonly ChainRecord[],
): Promise<string> {
  if (!password) throw new Error("Password required");
  const key = (await secureStore.getInternetCredentials(address))?.password;
  if (!key) throw new Error("Enrypt Wallet Error");

  const kdfparams = { salt: toBase64(create_UUID()), n: 16384, dklen: 64, p: 1, r: 8 };
  const content = JSON.stringify({ key, wallet } satisfies BackupContent);
  const cipherText = toBase64(encryptMessage(content, await passphrase(password, kdfparams)));
  const activeAccounts = chains.map(({ coin_type, type, chainId }) => ({
    coin: coin_type,
    derivationPath: DerivePathByChain[type],
    address: getWalletAddress(chainId, wallet),
  }));
  const file: WalletBackupFile = {
    id: create_UUID(),
    version: 3,
    crypto: { cipherText, kdf: "scrypt", kdfparams },
    activeAccounts,
  };
  return JSON.stringify(file);
}

/** Whether the keys belong to the wallet in the file. */
async function isWhole({ key, wallet }: BackupContent): Promise<boolean> {
  const { mnemonic, privatekey }: SensitiveWalletRecord = JSON.parse(key);
  const derived = (await recordOf(mnemonic))?.privatekey;
  return derived !== undefined && derived === privatekey && evmAddress(derived) === wallet.address;
}

/**
 * The wallet of a backup. The file may be manipulated, so keys and addresses are derived from the phrase alone, as for
 * a typed one.
 */
export async function takeFromBackup({ key, wallet }: BackupContent, network: Network) {
  const stored: SensitiveWalletRecord = JSON.parse(key);
  const record = await recordOf(stored.mnemonic);
  if (!record) throw new Error("Not a recovery phrase");
  const name = typeof wallet.name === "string" ? wallet.name : "";
  return {
    record: JSON.stringify({ ...stored, ...record }),
    wallet: { ...wallet, ...(await addressesOf(record, network)), address: evmAddress(record.privatekey), name },
  };
}

/** The JSON text of a backup's `BackupContent`. */
export async function decryptWallet(fileText: string, password: string): Promise<string> {
  try {
    const { cipherText, kdfparams }: WalletBackupFile["crypto"] = JSON.parse(fileText).crypto;
    const content = decryptMessage(fromBase64(cipherText), await passphrase(password, kdfparams));
    if (await isWhole(JSON.parse(content))) return content;
  } catch {
    // No details: the original error may contain decrypted text.
  }
  throw new Error("Invalid passpharse");
}

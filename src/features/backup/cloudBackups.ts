import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { type BackupContent, decryptWallet, encryptWallet } from "~/keys/backup";
import { cloud } from "~/platform/cloud";
import type { WalletInfo } from "~/store/wallet/state";

const FOLDER = "/ZezorIzeverBackup";

/** File names. Empty when the cloud does not answer. */
export const listBackups = async () => (await cloud.list(FOLDER)) ?? [];

export const fileOf = (name: string) => `${name.trim()}.json`;

/** What lies in a backup file. Throws when it cannot be read or the password does not open it. */
export async function readBackup(file: string, password: string): Promise<BackupContent> {
  const text = await cloud.read(`${FOLDER}/${file}`);
  if (!text) throw new Error("The backup cannot be read");
  return JSON.parse(await decryptWallet(text, password));
}

async function write(path: string, text: string) {
  if (!(await cloud.exists(FOLDER))) await cloud.makeFolder(FOLDER);
  return cloud.write(path, text);
}

/**
 * Puts a wallet into the cloud. "done" only once the file has been read back and opened with the password; "taken" when
 * another device has used the name meanwhile.
 */
export async function writeBackup(
  file: string,
  password: string,
  wallet: WalletInfo,
): Promise<"done" | "taken" | "failed"> {
  try {
    const text = await encryptWallet(wallet.address, password, wallet, CHAINS_SUPPORT_MAINET);
    const path = `${FOLDER}/${file}`;
    const isTaken = await cloud.exists(path);
    if (isTaken) return "taken";
    if (isTaken === undefined || !(await write(path, text))) return "failed";
    const kept = await readBackup(file, password);
    return kept.wallet.address === wallet.address ? "done" : "failed";
  } catch {
    return "failed";
  }
}

import { withTimeout } from "~/core/async";
import { erase, noteErasing } from "~/keys/keyJournal";
import { whenKeysAreIdleSoon } from "~/keys/keyUse";
import { prepareToEndPushes } from "~/keys/login";
import { readState, saveState, staticDispatch } from "~/store/access";
import { updateListWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { leaveDapps } from "./leaveDapps";
import { warnNotErased, warnUnsaved } from "./storageWarnings";
import { untilSent } from "./untilSent";
import { showWallet } from "./useSwitchWallet";

const leaving = new Set<string>();

/**
 * Takes a wallet off this device: first out of the stored list, then its keys. Whatever interrupts that, it never comes back
 * without them. When it was the main one, another takes its place and is answered: it still has to be connected.
 */
export async function deleteWallet(address: string): Promise<WalletInfo | undefined> {
  const deleted = readState().wallet.listWallet.find((known) => known.address === address);
  if (!deleted || leaving.has(address)) return;
  leaving.add(address);
  await untilSent(whenKeysAreIdleSoon());
  const preparing = withTimeout(1000, prepareToEndPushes(deleted), async () => {});
  const isNoted = await noteErasing([address]);
  const endPushes = await preparing;
  leaving.delete(address);
  if (!isNoted) {
    warnUnsaved();
    return;
  }

  const { info, listWallet } = readState().wallet;
  const at = listWallet.findIndex((known) => known.address === address);
  const others = listWallet.filter((known) => known.address !== address);
  const next = info?.address === address ? (others[at] ?? others[0]) : undefined;
  if (next) showWallet(next);
  staticDispatch(updateListWallet(others));
  endPushes();
  leaveDapps(deleted);
  eraseOnceUnlisted(address);
  return next;
}

/**
 * When the list cannot be stored, the wallet and its keys are kept: it is back after the next start. The user has been warned.
 */
async function eraseOnceUnlisted(address: string) {
  if ((await saveState()) && !(await erase([address]))) warnNotErased();
}

import { readState, staticDispatch } from "~/store/access";
import { updateListWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { removeWallet } from "~/wallet/custody";
import { prepareFarewell } from "~/wallet/login";
import { tellUnsaved } from "./tellUnsaved";
import { showWallet } from "./useSwitchWallet";

/**
 * Takes a wallet and its keys off this device. When it was the main one, another takes its place, and is answered: it still
 * has to be connected.
 */
export async function deleteWallet(address: string): Promise<WalletInfo | undefined> {
  const { info, listWallet } = readState().wallet;
  const at = listWallet.findIndex((known) => known.address === address);
  const deleted = listWallet[at];
  if (!deleted) return;

  const others = listWallet.filter((known) => known !== deleted);
  const next = info?.address === address ? (others[at] ?? others[0]) : undefined;
  const sayFarewell = await prepareFarewell(deleted);
  const isDeleted = await removeWallet(address, () => {
    if (next) showWallet(next);
    staticDispatch(updateListWallet(readState().wallet.listWallet.filter((known) => known.address !== address)));
  });
  if (!isDeleted) {
    tellUnsaved();
    return;
  }
  sayFarewell();
  return next;
}

import { readState, staticDispatch } from "~/store/access";
import { updateListWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { forgetWallet } from "~/wallet/login";

/** Takes a wallet and its keys off this device. When it was the main one, answers which other takes its place. */
export function deleteWallet(address: string): WalletInfo | undefined {
  const { info, listWallet } = readState().wallet;
  const at = listWallet.findIndex((known) => known.address === address);
  const deleted = listWallet[at];
  if (!deleted) return;

  const others = listWallet.filter((known) => known !== deleted);
  forgetWallet(deleted);
  staticDispatch(updateListWallet(others));
  return info?.address === address ? (others[at] ?? others[0]) : undefined;
}

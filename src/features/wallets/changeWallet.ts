import { useSelector } from "react-redux";
import { readState, staticDispatch } from "~/store/access";
import type { RootState } from "~/store/types";
import { updateInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";

const findWallet = ({ wallet }: RootState, address?: string) =>
  wallet.listWallet.find((known) => known.address === address);

/** The wallet that a screen was opened for, as its record is now. */
export const useLiveWallet = <Opened extends WalletInfo | undefined>(opened: Opened): WalletInfo | Opened =>
  useSelector((state: RootState) => findWallet(state, opened?.address)) ?? opened;

/** Merges changes into the wallet's record as it is at this moment, whatever a screen still shows. */
export function changeWallet(address: string, changes: Partial<WalletInfo>) {
  const wallet = findWallet(readState(), address);
  if (wallet) staticDispatch(updateInfoWallet({ ...wallet, ...changes }));
}

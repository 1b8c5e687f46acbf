import { useCallback } from "react";
import { useVYNContext } from "~/services/vynContext";
import type { WalletInfo } from "~/store/wallet/state";
import { connectWalletToAppController } from "~/wallet/setupController";

/** Gives a wallet's keys to the chain services, and tells the screens when they are there. */
export function useConnectWallet() {
  const { setStateSetUpWallet } = useVYNContext();
  return useCallback(
    async (wallet: WalletInfo) => {
      setStateSetUpWallet(false);
      setStateSetUpWallet(await connectWalletToAppController(wallet));
    },
    [setStateSetUpWallet],
  );
}

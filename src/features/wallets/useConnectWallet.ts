import { useCallback } from "react";
import { attempt } from "~/platform/attempt";
import { useVYNContext } from "~/services/vynContext";
import type { WalletInfo } from "~/store/wallet/state";
import { connectWalletToAppController } from "~/wallet/setupController";

/** Gives a wallet's keys to the chain services, and tells the screens when they are there. */
export function useConnectWallet() {
  const { setStateSetUpWallet } = useVYNContext();
  return useCallback(
    async (wallet: WalletInfo) => {
      setStateSetUpWallet(false);
      const isConnected = await connectWalletToAppController(wallet);
      setStateSetUpWallet(isConnected);
      // Loaded by itself: what screens load, too, would come before the first one.
      if (isConnected) attempt(async () => (await import("./resumeCalls")).resumeCalls());
    },
    [setStateSetUpWallet],
  );
}

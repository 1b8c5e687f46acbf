import { useCallback } from "react";
import { attempt } from "~/platform/attempt";
import { useVYNContext } from "~/services/vynContext";
import type { WalletInfo } from "~/store/wallet/state";
import { connectWalletToAppController } from "~/wallet/setupController";

/** Connects a wallet to the chain services, and lets the screens know when it is done. */
export function useConnectWallet() {
  const { setStateSetUpWallet } = useVYNContext();
  return useCallback(
    async (wallet: WalletInfo) => {
      setStateSetUpWallet(false);
      const isConnected = await connectWalletToAppController(wallet);
      setStateSetUpWallet(isConnected);
      // Nothing on the first screen waits for it.
      if (isConnected) attempt(async () => (await import("./resumeCalls")).resumeCalls());
    },
    [setStateSetUpWallet],
  );
}

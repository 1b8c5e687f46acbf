import { useCallback } from "react";
import { useVYNContext } from "~/services/vynContext";
import type { WalletInfo } from "~/store/wallet/state";
import { connectWalletToAppController } from "~/wallet/setupController";

/** What its owner has confirmed before the app ended, and a contract may still do. */
async function resumeCalls() {
  const [{ revocations }, { claims }, { resumeSwaps }] = await Promise.all([
    import("../revoke/takeBack"),
    import("../referral/useClaimReferral"),
    import("../swap/pendingSwaps"),
  ]);
  revocations.resume();
  claims.resume();
  resumeSwaps();
}

/** Gives a wallet's keys to the chain services, and tells the screens when they are there. */
export function useConnectWallet() {
  const { setStateSetUpWallet } = useVYNContext();
  return useCallback(
    async (wallet: WalletInfo) => {
      setStateSetUpWallet(false);
      const isConnected = await connectWalletToAppController(wallet);
      setStateSetUpWallet(isConnected);
      if (isConnected) resumeCalls();
    },
    [setStateSetUpWallet],
  );
}

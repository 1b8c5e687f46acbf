import { useCallback } from "react";
import { sleeper } from "~/core/async";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { openUnlessLocked } from "~/services/waitForUnlock";
import { readState, staticDispatch } from "~/store/access";
import { bindNotification } from "~/store/auth/actions";
import { useConnectWallet } from "./useConnectWallet";

/** The last step of every way to open a wallet: connects the main one, unlocks the app and shows it. */
export function useGoHome() {
  const connect = useConnectWallet();
  return useCallback(async () => {
    const { wallet, config } = readState();
    if (wallet.info) {
      await connect(wallet.info);
      if (config.fcmToken) staticDispatch(bindNotification(config.fcmToken, wallet.info));
    }
    await sleeper(300);
    openUnlessLocked();
    NavigationService.reset(Screen_Name.DashBoard);
  }, [connect]);
}

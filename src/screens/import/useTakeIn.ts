import { useCallback } from "react";
import { sleeper } from "~/core/async";
import { useAddWallet } from "~/features/wallets/addWallet";
import { useGoHome } from "~/features/wallets/useGoHome";
import { MIXPANEL_EVENTS } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { WalletInfo } from "~/store/wallet/state";

/**
 * The last step of every import. Its keys are in the secure store: the first wallet gets a PIN, a further one is home.
 * False: this device cannot keep the wallet, which has been said.
 */
export function useTakeIn() {
  const addWallet = useAddWallet();
  const goHome = useGoHome();
  return useCallback(
    async (wallet: WalletInfo, options?: { isInUse: boolean }) => {
      const place = await addWallet(wallet, MIXPANEL_EVENTS.ImportWallet, options);
      if (place === "further") await goHome();
      if (place === "first") {
        await sleeper(200);
        NavigationService.reset(Screen_Name.SetupPinCode);
      }
      return place !== undefined;
    },
    [addWallet, goHome],
  );
}

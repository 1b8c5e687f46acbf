import { useState } from "react";
import { sleeper } from "~/core/async";
import { deleteWallet } from "~/features/wallets/deleteWallet";
import { useConnectWallet } from "~/features/wallets/useConnectWallet";
import { startOver } from "~/features/wallets/wipe";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { hasWallet } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";

/** Deletes a wallet from the screen that lists them, which is left when the main one goes. */
export function useDeleteWallet() {
  const connect = useConnectWallet();
  const [waiting, setWaiting] = useState(false);

  const remove = async ({ address }: WalletInfo) => {
    // Asked for twice, the wallet is gone already, and the only one left would be another.
    if (!hasWallet(readState(), address)) return;
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingDeleted);
    // Without a wallet there is nothing to keep either: the app begins anew.
    if (readState().wallet.listWallet.length === 1) return startOver();

    const next = await deleteWallet(address);
    if (!next) return;
    setWaiting(true);
    await connect(next);
    await sleeper(500);
    NavigationService.reset(Screen_Name.DashBoard);
  };
  return { remove, waiting };
}

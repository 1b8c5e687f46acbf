import { useEffect, useState } from "react";
import { View } from "react-native";
import { useDispatch, useSelector } from "react-redux";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { withTimeout } from "~/core/async";
import { dropUnfinishedWallet } from "~/features/wallets/dropUnfinishedWallet";
import { useConnectWallet } from "~/features/wallets/useConnectWallet";
import { firstLanguage } from "~/i18n/firstLanguage";
import { keychainStorage } from "~/keys/storedSecrets";
import { network } from "~/platform/network";
import { storage } from "~/platform/storage";
import { configApi } from "~/services/http";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { openUnlessLocked } from "~/services/waitForUnlock";
import { readState } from "~/store/access";
import { setLanguageAction } from "~/store/config/actions";
import { securitySelector } from "~/store/security/selectors";
import type { RootState } from "~/store/types";
import { migrationWallet, setPinCodeWallet } from "~/store/wallet/actions";
import { mainWalletSelector } from "~/store/wallet/selectors";

/**
 * Whether there is a PIN before the wallets. The stored state may be damaged, so the secure store decides. When it does
 * not answer, a PIN is assumed, so that the old one cannot be replaced. Undefined: the wallets were never finished, and
 * are removed.
 */
async function findPin(): Promise<boolean | undefined> {
  if (!readState().wallet.isSetupPincode && (await dropUnfinishedWallet())) return undefined;
  return (await withTimeout(3000, keychainStorage.getPinCode(), undefined)) !== null;
}

/**
 * Decides where this start leads, once the stored state is back. It draws nothing: the moving logo above it is
 * `app/LogoAnimation.tsx`.
 */
export function SplashVYNScreen() {
  const dispatch = useDispatch();
  const firstUse = useSelector((state: RootState) => state.config.firstUseApp);
  const address = useSelector(mainWalletSelector)?.address;
  const connect = useConnectWallet();
  const { appLock } = useSelector(securitySelector);
  const [connected, setConnected] = useState<boolean>();

  useEffect(() => {
    storage.get("access_token").then((token) => configApi(token ?? undefined));
    withTimeout(1000, network.isConnected(), undefined).then((answer) => setConnected(answer !== false));
  }, []);

  useEffect(() => {
    if (connected === undefined) return;
    if (firstUse && !address) {
      dispatch(setLanguageAction(firstLanguage()));
      NavigationService.reset(Screen_Name.Onboarding);
      // On top: nothing of the introduction needs a line.
      if (!connected) NavigationService.navigate(Screen_Name.Offline);
      return;
    }
    // The network listener may have missed this. There is nothing here to come back to.
    if (!connected) return NavigationService.reset(Screen_Name.Offline);
    if (!address) return NavigationService.reset(Screen_Name.Start);

    const openUnlocked = async () => {
      NavigationService.reset(Screen_Name.DashBoard);
      // This app has no lock, so what usually follows the unlock is done here, behind the shown wallet.
      dispatch(migrationWallet());
      const { info } = readState().wallet;
      if (info) await connect(info);
      openUnlessLocked();
    };
    let isWanted = true;
    findPin().then((hasPin) => {
      // Without the wallet, this runs again.
      if (hasPin === undefined || !isWanted) return;
      if (!hasPin) return NavigationService.reset(Screen_Name.SetupPinCode, { data: { isOwed: true } });
      if (!readState().wallet.isSetupPincode) dispatch(setPinCodeWallet());
      if (appLock) NavigationService.reset(Screen_Name.Welcomeback);
      else openUnlocked();
    });
    return () => {
      isWanted = false;
    };
  }, [dispatch, connect, firstUse, address, appLock, connected]);

  return (
    <View style={{ flex: 1 }}>
      <StatusBarVYN />
    </View>
  );
}

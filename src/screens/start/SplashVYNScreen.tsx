import { useEffect, useState } from "react";
import { View } from "react-native";
import { useDispatch, useSelector } from "react-redux";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { answerWithin } from "~/core/async";
import { getLanguageLocale } from "~/core/texts";
import { dropUnfinishedWallet } from "~/features/wallets/dropUnfinishedWallet";
import { useConnectWallet } from "~/features/wallets/useConnectWallet";
import { device } from "~/platform/device";
import { network } from "~/platform/network";
import { storage } from "~/platform/storage";
import { configApi } from "~/services/http";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { setLanguageAction } from "~/store/config/actions";
import { securitySelector } from "~/store/security/selectors";
import type { RootState } from "~/store/types";
import { migrationWallet } from "~/store/wallet/actions";
import { isSetupPincodeSelector, mainWalletSelector } from "~/store/wallet/selectors";

/** Wallets that have been in use stay, and only their PIN is missing. */
const askForPin = () => NavigationService.reset(Screen_Name.SetupPinCode, { data: { isOwed: true } });

/** Draws nothing: it decides where this start leads, once the stored state is back. */
export function SplashVYNScreen() {
  const dispatch = useDispatch();
  const firstUse = useSelector((state: RootState) => state.config.firstUseApp);
  const address = useSelector(mainWalletSelector)?.address;
  const connect = useConnectWallet();
  const hasPin = useSelector(isSetupPincodeSelector);
  const { appLock } = useSelector(securitySelector);
  const [connected, setConnected] = useState<boolean>();

  useEffect(() => {
    storage.get("access_token").then((token) => configApi(token ?? undefined));
    answerWithin(1000, network.isConnected(), undefined).then((answer) => setConnected(answer !== false));
  }, []);

  useEffect(() => {
    if (connected === undefined) return;
    if (firstUse) {
      const language = device.languages()[0];
      if (language) dispatch(setLanguageAction(getLanguageLocale(language)));
      if (connected) NavigationService.reset(Screen_Name.Onboarding);
      return;
    }
    // The network listener may have missed this. There is nothing here to come back to.
    if (!connected) return NavigationService.reset(Screen_Name.Offline);
    if (address && !hasPin) {
      // Without the wallet, this runs again.
      dropUnfinishedWallet().then((isDropped) => isDropped || askForPin());
      return;
    }
    if (!address) return NavigationService.reset(Screen_Name.Start);

    const open = async () => {
      NavigationService.reset(Screen_Name.DashBoard);
      // Nobody unlocks this app, so what follows an unlock happens here, behind the shown wallet.
      dispatch(migrationWallet());
      const { info } = readState().wallet;
      if (info) await connect(info);
      dispatch(setIsAppUnlocked(true));
    };
    const timer = appLock ? setTimeout(() => NavigationService.reset(Screen_Name.Welcomeback), 100) : setTimeout(open);
    return () => clearTimeout(timer);
  }, [dispatch, connect, firstUse, address, hasPin, appLock, connected]);

  return (
    <View style={{ flex: 1 }}>
      <StatusBarVYN />
    </View>
  );
}

import { useEffect, useState } from "react";
import { View } from "react-native";
import { useDispatch, useSelector } from "react-redux";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { getLanguageLocale } from "~/core/texts";
import { device } from "~/platform/device";
import { network } from "~/platform/network";
import { storage } from "~/platform/storage";
import { configApi } from "~/services/http";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { setLanguageAction } from "~/store/config/actions";
import { securitySelector } from "~/store/security/selectors";
import type { RootState } from "~/store/types";
import { isSetupPincodeSelector, mainWalletSelector } from "~/store/wallet/selectors";

/** Draws nothing: it decides where this start leads, once the stored state is back. */
export function SplashVYNScreen() {
  const dispatch = useDispatch();
  const firstUse = useSelector((state: RootState) => state.config.firstUseApp);
  const address = useSelector(mainWalletSelector)?.address;
  const hasPin = useSelector(isSetupPincodeSelector);
  const { appLock } = useSelector(securitySelector);
  const [connected, setConnected] = useState(true);

  useEffect(() => {
    storage.get("access_token").then((token) => configApi(token ?? undefined));
    network.isConnected().then((answer) => answer !== undefined && setConnected(answer));
  }, []);

  useEffect(() => {
    if (firstUse) {
      const language = device.languages()[0];
      if (language) dispatch(setLanguageAction(getLanguageLocale(language)));
      if (connected) NavigationService.reset(Screen_Name.Onboarding);
      return;
    }
    if (!connected) return;
    if (!address || !hasPin) {
      NavigationService.reset(Screen_Name.Start);
      return;
    }
    const next = appLock ? Screen_Name.Welcomeback : Screen_Name.DashBoard;
    const timer = setTimeout(() => NavigationService.reset(next), appLock ? 100 : 0);
    return () => clearTimeout(timer);
  }, [dispatch, firstUse, address, hasPin, appLock, connected]);

  return (
    <View style={{ flex: 1 }}>
      <StatusBarVYN />
    </View>
  );
}

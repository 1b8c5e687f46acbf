import { useRef } from "react";
import { useSelector } from "react-redux";
import { NoFlexContainer } from "~/components/containers";
import { Page } from "~/components/Page";
import { SettingRow } from "~/components/SettingRow";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useHideModal } from "~/components/useHideModal";
import { BIOMETRIC_KEY } from "~/features/proof/biometricUnlock";
import { ConfirmPinCodeModalRef } from "~/features/proof/ConfirmPinCodeModalRef";
import { useTranslation } from "~/i18n";
import { storage } from "~/platform/storage";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { staticDispatch } from "~/store/access";
import { setAppLock } from "~/store/security/actions";
import { securitySelector } from "~/store/security/selectors";
import { switchTransactionAuth } from "~/store/settingAccount/actions";
import { transactionAuthSelector } from "~/store/settingAccount/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { labelOfDelay } from "./timelock";

/** How the app locks itself, and whether this wallet's sends are confirmed. */
export default function SecuritySceen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { appLock, autoLock, biometric } = useSelector(securitySelector);
  const address = useSelector(mainWalletSelector)?.address ?? "";
  const isAsked = useSelector(transactionAuthSelector(address));
  const pinSheet = useRef<SheetHandle>(null);
  useHideModal();

  const switchLock = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.SecurityAppLockToggle, { prevState: appLock, newState: !appLock });
    staticDispatch(setAppLock(!appLock));
    if (appLock) storage.remove(BIOMETRIC_KEY);
    else if (biometric) storage.set(BIOMETRIC_KEY, "true");
  };
  const switchAuth = () => address && staticDispatch(switchTransactionAuth(address, !isAsked));

  return (
    <Page title={t("settingScreen.security")}>
      <NoFlexContainer alignItems="stretch" gap={12}>
        <SettingRow label={t("securityScreen.applockLabel")} isOn={appLock} onPress={switchLock} />
        {appLock && (
          <>
            <SettingRow
              label={t("securityScreen.autoLockLabel")}
              value={t(labelOfDelay(autoLock))}
              onPress={() => NavigationService.navigate(Screen_Name.AutoLock)}
            />
            <SettingRow label={t("securityScreen.changePinLabel")} onPress={() => pinSheet.current?.showModal()} />
          </>
        )}
        <SettingRow label={t("securityScreen.transactionAuth")} isOn={isAsked} onPress={switchAuth} />
      </NoFlexContainer>
      <ConfirmPinCodeModalRef ref={pinSheet} onDone={() => NavigationService.navigate(Screen_Name.ChangePincode)} />
    </Page>
  );
}

import { useSelector } from "react-redux";
import { NoFlexContainer } from "~/components/containers";
import { Page } from "~/components/Page";
import { SettingRow } from "~/components/SettingRow";
import { useHideModal } from "~/components/useHideModal";
import { useProof } from "~/features/pin/useProof";
import { useTranslation } from "~/i18n";
import { storage } from "~/platform/storage";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { staticDispatch } from "~/store/access";
import { setAppLock } from "~/store/security/actions";
import { securitySelector } from "~/store/security/selectors";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { labelOfDelay } from "~/store/security/timelock";
import { switchTransactionAuth } from "~/store/settingAccount/actions";
import { transactionAuthSelector } from "~/store/settingAccount/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";

/** How the app locks itself, and whether this wallet's sends are confirmed. */
export default function SecuritySceen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { appLock, autoLock, biometric } = useSelector(securitySelector);
  const address = useSelector(mainWalletSelector)?.address ?? "";
  const isAsked = useSelector(transactionAuthSelector(address));
  const proof = useProof();
  useHideModal();

  const switchLock = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.SecurityAppLockToggle, { prevState: appLock, newState: !appLock });
    staticDispatch(setAppLock(!appLock));
    if (appLock) storage.remove(BIOMETRIC_KEY);
    else if (biometric) storage.set(BIOMETRIC_KEY, "true");
  };
  const changePin = () => proof.prove(() => NavigationService.navigate(Screen_Name.ChangePincode), { byPin: true });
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
            <SettingRow label={t("securityScreen.changePinLabel")} onPress={changePin} />
          </>
        )}
        <SettingRow label={t("securityScreen.transactionAuth")} isOn={isAsked} onPress={switchAuth} />
      </NoFlexContainer>
      {proof.sheet}
    </Page>
  );
}

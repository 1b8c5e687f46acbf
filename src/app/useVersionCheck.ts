/*
 * Asks for a newer version and, if there is one, shows an alert whose OK button opens its link.
 * Without an update nothing is shown.
 */
import { useEffect, useRef } from "react";
import { useSelector } from "react-redux";
import { showVYNAlert } from "~/components/alert";
import { useTranslation } from "~/i18n";
import { links } from "~/platform/links";
import { storeVersion } from "~/platform/storeVersion";
import { useVYNContext } from "~/services/vynContext";
import { securitySelector } from "~/store/security/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";

/** Offers a newer version once per start, and not before an unlock by biometrics is through. */
export function useVersionCheck() {
  const { t } = useTranslation();
  const address = useSelector(mainWalletSelector)?.address;
  const { biometric } = useSelector(securitySelector);
  const { stateSetUpWallet } = useVYNContext();
  const isChecked = useRef(false);
  // Without a wallet or without biometrics the check may run at once; with both it waits for
  // stateSetUpWallet.
  const mayAsk = !address || !biometric || stateSetUpWallet;

  useEffect(() => {
    if (isChecked.current || !mayAsk) return;
    // Set before the request goes out, so a run during the wait, after a new t for example, starts
    // no second one.
    isChecked.current = true;
    storeVersion.newer().then((update) => {
      if (!update) return;
      showVYNAlert(
        "warning",
        t("notifee.modalNewVersionTitle"),
        t("notifee.modalNewVersionDescription"),
        t("notifee.modalNewVersionOkButton"),
        () => links.open(update.url),
        t("notifee.modalNewVersionCancelButton"),
      );
    });
  }, [mayAsk, t]);
}

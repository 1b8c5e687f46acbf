import { useEffect } from "react";
import { showVYNAlert } from "~/components/alert";
import { useScreenFocused } from "~/components/useScreenFocused";
import { useTranslation } from "~/i18n";
import { screenCapture } from "~/platform/screenCapture";

let stop: (() => void) | undefined;

/** Keeps the recovery phrase out of screenshots, from the first screen that shows it until one says that it is over. */
export const ScreenCaptureSecure = {
  /** Warns the user after a screenshot of the phrase. */
  enableSecure(title: string, message: string, button: string) {
    const earlier = stop;
    stop = screenCapture.protect(() => showVYNAlert("warning", title, message, button));
    earlier?.();
  },
  disableSecure() {
    stop?.();
    stop = undefined;
  },
};

/** Protects the screen from the moment it is shown. Leaving it does not end that: the next one may show the phrase too. */
export function useWarningWordPharse() {
  const { t } = useTranslation();
  const focused = useScreenFocused();
  useEffect(() => {
    if (!focused) return;
    ScreenCaptureSecure.enableSecure(
      t("securityWalletScreen.titleWarning"),
      t("securityWalletScreen.messageWarning"),
      t("securityWalletScreen.textButton"),
    );
  }, [focused, t]);
}

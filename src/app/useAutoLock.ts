import { useEffect, useRef, useState } from "react";
import { useSelector } from "react-redux";
import { hideGoodNews } from "~/components/toast/showToast";
import { type AppStateName, appState } from "~/platform/appState";
import { OS } from "~/platform/device/os";
import { afterInteractions } from "~/platform/interactions";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { isBackgroundStateIgnored } from "~/services/stayUnlocked";
import { staticDispatch } from "~/store/access";
import { useThirdViewSelector } from "~/store/config/selectors";
import { securitySelector } from "~/store/security/selectors";
import { fetchTransactionInfoVender } from "~/store/vender/actions";
import { isSetupPincodeSelector, mainWalletSelector } from "~/store/wallet/selectors";

function lock() {
  // A start leads to the lock by itself. One on top of it would lead back to where there is nothing yet.
  if (NavigationService.getCurrentRoute() === Screen_Name.Splash) return;
  NavigationService.navigate(Screen_Name.Welcomeback, { fromBackground: true });
}

async function askForPendingPurchases() {
  for (const key of (await storage.keys()) ?? []) {
    if (!key.includes(OS.prefixPendingMoonpay)) continue;
    const purchase = await storage.get(key);
    if (purchase) staticDispatch(fetchTransactionInfoVender(purchase));
  }
}

/** So long an errand may take: a picture from the gallery, a question of the system, a bank's app that a page has opened. */
const ERRAND_MS = 60_000;

/** Locks the wallet when its owner stays away too long. Returns the state that the screen should show. */
export function useAutoLock() {
  const [shown, setShown] = useState<AppStateName>(appState.current);
  const hasWallet = Boolean(useSelector(mainWalletSelector)?.address);
  const hasPin = useSelector(isSetupPincodeSelector);
  const { appLock, autoLock } = useSelector(securitySelector);
  const isOtherAppShown = useSelector(useThirdViewSelector);
  const absence = useRef<{ since: number; allowed: number }>(undefined);

  // The app may have ended during a purchase.
  useEffect(() => {
    askForPendingPurchases();
  }, []);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;

    /** Timers sleep with the app, so the time away counts. A clock that went backwards is not to be trusted. */
    const stayedTooLong = () => {
      const { since, allowed } = absence.current ?? { since: Date.now(), allowed: Number.POSITIVE_INFINITY };
      absence.current = undefined;
      const away = Date.now() - since;
      return away < 0 || away >= allowed;
    };

    const changed = (state: AppStateName) => {
      if (state === "active") {
        clearTimeout(timer);
        if (stayedTooLong()) {
          lock();
          // The cover stays until the unlock screen lies under it.
          afterInteractions(() => setShown("active"));
        } else setShown("active");
      } else setShown(state);

      if (OS.IS_Android && state === "background") hideGoodNews();

      // Only Android counts these as leaving the app. Whoever does not come back from one has left it.
      const isErrand =
        OS.IS_Android &&
        (isBackgroundStateIgnored() || isOtherAppShown || NavigationService.getCurrentRoute() === "Browser1");
      if (state === "background" && hasWallet && hasPin && appLock) {
        const allowed = isErrand ? Math.max(autoLock, ERRAND_MS) : autoLock;
        absence.current = { since: Date.now(), allowed };
        timer = setTimeout(lock, allowed);
      }
      if (isErrand) return;
      askForPendingPurchases();
    };

    const stop = appState.listen(changed);
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [hasWallet, hasPin, appLock, autoLock, isOtherAppShown]);

  return shown;
}

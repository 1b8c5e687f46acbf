import { useEffect, useRef, useState } from "react";
import { sleeper, timeoutPromise } from "~/core/async";
import { askBiometrics, BIOMETRIC_KEY } from "~/features/proof/biometricUnlock";
import { useConnectWallet } from "~/features/wallets/useConnectWallet";
import { appState } from "~/platform/appState";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { fetchAc } from "~/store/config/actions";
import { migrationWallet } from "~/store/wallet/actions";
import { lockKeys, unlockKeys } from "~/wallet/keyUse";
import { forgetKeys } from "~/wallet/setupController";

const isBiometricOn = async () => readState().security.biometric || Boolean(await storage.get(BIOMETRIC_KEY));

/**
 * What follows the right PIN or the right finger, whichever comes first: back to the screen that was left, or, after a
 * start of the app, the connected wallet.
 */
export function useUnlock() {
  const [fromBackground] = useState(() => NavigationService.getParam("fromBackground", false));
  const [isBusy, setIsBusy] = useState(false);
  const isOpen = useRef(false);
  const hasLeft = useRef(false);
  const connect = useConnectWallet();

  /** False: the person has left before the wallet was there, and whoever comes back has proven nothing. */
  const unlock = async () => {
    const wallet = readState().wallet.info;
    if (isOpen.current || !wallet) return true;
    isOpen.current = true;
    if (fromBackground) {
      // The screen underneath may want to sign at once. A node that hangs must not keep its owner out.
      if (unlockKeys()) await timeoutPromise(connect(wallet), 2000);
      NavigationService.leaveLock();
    } else {
      hasLeft.current = false;
      setIsBusy(true);
      staticDispatch(migrationWallet());
      await connect(wallet);
      await sleeper(300);
      if (hasLeft.current) {
        isOpen.current = false;
        setIsBusy(false);
        return false;
      }
      NavigationService.leaveLock(Screen_Name.DashBoard);
    }
    staticDispatch(setIsAppUnlocked(true));
    return true;
  };

  const latestUnlock = useRef(unlock);
  useEffect(() => {
    latestUnlock.current = unlock;
  });

  useEffect(() => {
    staticDispatch(setIsAppUnlocked(false));
    if (fromBackground) lockKeys(forgetKeys);
    let mayAsk = true;

    const ask = async () => {
      // The prompt itself takes the focus from the app and gives it back: only a real absence brings it again.
      if (!mayAsk || isOpen.current) return;
      mayAsk = false;
      staticDispatch(fetchAc());
      if ((await isBiometricOn()) && (await askBiometrics())) latestUnlock.current();
    };

    if (appState.current() === "active") ask();
    return appState.listen((state) => {
      if (state === "background") mayAsk = hasLeft.current = true;
      if (state === "active") ask();
    });
  }, [fromBackground]);

  return { unlock, isBusy };
}

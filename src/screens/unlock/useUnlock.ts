import { useEffect, useRef, useState } from "react";
import { sleeper, timeoutPromise } from "~/core/async";
import { askBiometrics } from "~/features/pin/biometricPrompt";
import { useConnectWallet } from "~/features/wallets/useConnectWallet";
import { appState } from "~/platform/appState";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { useVYNContext } from "~/services/vynContext";
import { readState, staticDispatch } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { fetchAc } from "~/store/config/actions";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { migrationWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { connectServices, lockKeys, unlockKeys } from "~/wallet/setupController";

const isBiometricOn = async () => readState().security.biometric || Boolean(await storage.get(BIOMETRIC_KEY));

/**
 * What follows the right PIN or the right finger, whichever comes first: the wallet's keys, and back to the screen that was
 * left, or, after a start of the app, the Wallet tab.
 */
export function useUnlock() {
  const [fromBackground] = useState(() => NavigationService.getParam("fromBackground", false));
  const [isBusy, setIsBusy] = useState(false);
  const isOpen = useRef(false);
  const hasLeft = useRef(false);
  const { stateSetUpWallet } = useVYNContext();
  const connect = useConnectWallet();

  const bringKeysBack = async (wallet: WalletInfo) => {
    const areKeysGone = unlockKeys();
    // After a start, or when the lock has cut a connect off, more than the keys is missing.
    if (!stateSetUpWallet) await connect(wallet);
    else if (areKeysGone) await connectServices(wallet);
  };

  /** False: the app was left before the wallet was ready, so a new proof is needed. */
  const unlock = async () => {
    const wallet = readState().wallet.info;
    if (isOpen.current || !wallet) return true;
    isOpen.current = true;
    hasLeft.current = false;
    setIsBusy(!fromBackground);
    if (!fromBackground) staticDispatch(migrationWallet());
    // A store or a node that hangs must not block the unlock.
    await timeoutPromise(bringKeysBack(wallet), fromBackground ? 2000 : 10_000);
    if (!fromBackground) await sleeper(300);
    if (hasLeft.current) {
      lockKeys();
      isOpen.current = false;
      setIsBusy(false);
      return false;
    }
    NavigationService.leaveLock(fromBackground ? undefined : Screen_Name.DashBoard);
    staticDispatch(setIsAppUnlocked(true));
    return true;
  };

  const latestUnlock = useRef(unlock);
  useEffect(() => {
    latestUnlock.current = unlock;
  });

  useEffect(() => {
    staticDispatch(setIsAppUnlocked(false));
    lockKeys();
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
  }, []);

  return { unlock, isBusy };
}

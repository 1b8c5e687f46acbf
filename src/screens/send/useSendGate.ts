import { type RefObject, useRef } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { storage } from "~/platform/storage";
import { readState } from "~/store/access";
import { transactionAuthSelector } from "~/store/settingAccount/selectors";
import { mainWallet } from "~/store/wallet/selectors";
import { askBiometrics, BIOMETRIC_KEY } from "../pin/biometricUnlock";

/** The sheet before it needs this long to make room for the next one. */
const BETWEEN_SHEETS = 400;

/**
 * Lets a payment through as the owner of the main wallet wants it: at once, by biometrics, or by the PIN sheet, whose
 * `onDone` this is. Otherwise nothing happens.
 */
export function useSendGate(pinSheet: RefObject<SheetHandle | null>) {
  const then = useRef<() => void>(undefined);

  const pass = async (pay: () => void) => {
    const state = readState();
    const { appLock, biometric, deviceSupportBiometric } = state.security;
    const isAsked = transactionAuthSelector(mainWallet(state)?.address ?? "")(state);
    if (!isAsked || !(appLock || (await storage.get(BIOMETRIC_KEY)))) return pay();
    if (biometric && deviceSupportBiometric) {
      if (await askBiometrics()) pay();
      return;
    }
    then.current = pay;
    setTimeout(() => pinSheet.current?.showModal(), BETWEEN_SHEETS);
  };

  const onDone = () => {
    const pay = then.current;
    then.current = undefined;
    pay?.();
  };

  return { pass, onDone };
}

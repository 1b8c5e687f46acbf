import { useCallback, useEffect, useRef } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { appState } from "~/platform/appState";
import { storage } from "~/platform/storage";
import { readState } from "~/store/access";
import { askBiometrics, BIOMETRIC_KEY } from "./biometricUnlock";
import { ConfirmPinCodeModalRef } from "./ConfirmPinCodeModalRef";

/** The sheet before it needs this long to make room for the next one. */
const BETWEEN_SHEETS = 400;

/** Whether the app is locked at all. Without that, some things are open to whoever holds the device. */
export const isLockOn = async () => readState().security.appLock || Boolean(await storage.get(BIOMETRIC_KEY));

async function hasBiometrics() {
  const { biometric, deviceSupportBiometric } = readState().security;
  return biometric && deviceSupportBiometric && (await isLockOn());
}

/**
 * The one gate for what only the owner may do: pay, see a phrase, change the security. Biometrics where they are on, and the
 * PIN whenever they are not, fail, are cancelled or are gone from the device. The caller draws `sheet` and calls `prove`;
 * nobody hears of a person who leaves without a proof.
 */
export function useProof() {
  const pinSheet = useRef<SheetHandle>(null);
  const then = useRef<() => void>(undefined);
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Over a locked app the sheet would look like the unlock screen, and whoever only wants to come in would pay.
  useEffect(() => appState.listen((state) => state === "background" && clearTimeout(opening.current)), []);

  /** `byPin`: what a finger alone must not do. */
  const prove = useCallback(async (action: () => void, { byPin = false } = {}) => {
    then.current = undefined;
    if (!byPin && (await hasBiometrics()) && (await askBiometrics())) return action();
    then.current = action;
    clearTimeout(opening.current);
    opening.current = setTimeout(() => pinSheet.current?.showModal(), BETWEEN_SHEETS);
  }, []);

  const go = () => {
    const action = then.current;
    then.current = undefined;
    action?.();
  };
  return { prove, sheet: <ConfirmPinCodeModalRef ref={pinSheet} onDone={go} /> };
}

import { type RefObject, useRef } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { askBiometrics, BIOMETRIC_KEY } from "~/features/proof/biometricUnlock";
import { storage } from "~/platform/storage";
import { readState } from "~/store/access";

/**
 * Lets the owner alone through: by biometrics where they are on, or else, and whenever they fail, by the PIN sheet.
 * `onDone` belongs to that sheet.
 */
export function useGate(pinSheet: RefObject<SheetHandle | null>) {
  const then = useRef<() => void>(undefined);

  const pass = async (action: () => void, isHarmless = false) => {
    then.current = action;
    const { appLock, biometric, deviceSupportBiometric } = readState().security;
    const isWanted = appLock || isHarmless || Boolean(await storage.get(BIOMETRIC_KEY));
    if (isWanted && biometric && deviceSupportBiometric && (await askBiometrics())) action();
    else pinSheet.current?.showModal();
  };
  return { pass, onDone: () => then.current?.() };
}

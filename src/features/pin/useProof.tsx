import { useCallback, useEffect, useRef, useState } from "react";
import { readLayers } from "~/components/sheets/layers";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { swallowTaps } from "~/components/sheets/swallowTaps";
import { latest } from "~/core/latest";
import { appState } from "~/platform/appState";
import { storage } from "~/platform/storage";
import { readState } from "~/store/access";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { askBiometrics } from "./biometricPrompt";
import { ConfirmPinCodeModalRef } from "./PinSheet";

/** A sheet that is closing needs this long to make room for the next one. */
const BETWEEN_SHEETS = 400;

/** Whether the app has a lock. Without one, some actions need no proof. */
export const isLockOn = async () => readState().security.appLock || Boolean(await storage.get(BIOMETRIC_KEY));

async function hasBiometrics() {
  const { biometric, deviceSupportBiometric } = readState().security;
  return biometric && deviceSupportBiometric && (await isLockOn());
}

/**
 * The one gate for what only the owner may do: pay, see a phrase, change the security. It asks for biometrics where they
 * are on, and for the PIN when they are not, fail, are cancelled or are gone from the device. What pages and dapps request
 * is confirmed on its sheet alone.
 *
 *     const proof = useProof();
 *     <Button onClick={() => proof.prove(pay)} />
 *     {proof.sheet}
 *
 * `pay` runs at most once for each press. Nothing is called when the user leaves without a proof.
 */
export function useProof() {
  const pinSheet = useRef<SheetHandle>(null);
  const then = useRef<() => void>(undefined);
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);
  const absences = useRef(0);
  const [asking] = useState(latest);

  // Over a locked app the PIN sheet would look like the unlock screen: the user would pay when they only want to unlock.
  useEffect(
    () =>
      appState.listen((state) => {
        if (state !== "background") return;
        absences.current++;
        clearTimeout(opening.current);
      }),
    [],
  );

  /** `byPin`: what a finger alone must not do. */
  const prove = useCallback(
    async (action: () => void, { byPin = false } = {}) => {
      const isNewest = asking();
      const absence = absences.current;
      then.current = undefined;
      clearTimeout(opening.current);
      const isProven = !byPin && (await hasBiometrics()) && (await askBiometrics());
      if (!isNewest()) return;
      if (isProven) return action();
      if (absence !== absences.current) return;
      then.current = action;
      const pause = readLayers().length ? BETWEEN_SHEETS : 0;
      if (pause) swallowTaps(pause);
      opening.current = setTimeout(() => pinSheet.current?.showModal(), pause);
    },
    [asking],
  );

  const go = () => {
    const action = then.current;
    then.current = undefined;
    action?.();
  };
  return { prove, sheet: <ConfirmPinCodeModalRef ref={pinSheet} onDone={go} /> };
}

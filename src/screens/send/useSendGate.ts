import { type RefObject, useEffect, useRef } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { askBiometrics, BIOMETRIC_KEY } from "~/features/proof/biometricUnlock";
import { appState } from "~/platform/appState";
import { storage } from "~/platform/storage";
import { readState } from "~/store/access";
import { transactionAuthSelector } from "~/store/settingAccount/selectors";
import { mainWallet } from "~/store/wallet/selectors";

/** The sheet before it needs this long to make room for the next one. */
const BETWEEN_SHEETS = 400;

/** What the owner of the main wallet wants to be asked for before a payment. */
export async function proofForPayments(): Promise<"none" | "biometrics" | "pin"> {
  const state = readState();
  const { appLock, biometric, deviceSupportBiometric } = state.security;
  const isAsked = transactionAuthSelector(mainWallet(state)?.address ?? "")(state);
  if (!isAsked || !(appLock || (await storage.get(BIOMETRIC_KEY)))) return "none";
  return biometric && deviceSupportBiometric ? "biometrics" : "pin";
}

/** Lets a payment through once the person has proven who they are. `onDone` belongs to the PIN sheet. */
export function useSendGate(pinSheet: RefObject<SheetHandle | null>) {
  const then = useRef<() => void>(undefined);
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Over a locked app the sheet would look like the unlock screen, and whoever only wants to come in would pay.
  useEffect(() => appState.listen((state) => state === "background" && clearTimeout(opening.current)), []);

  const pass = async (pay: () => void) => {
    const proof = await proofForPayments();
    if (proof === "none" || (proof === "biometrics" && (await askBiometrics()))) return pay();
    if (proof !== "pin") return;
    then.current = pay;
    opening.current = setTimeout(() => pinSheet.current?.showModal(), BETWEEN_SHEETS);
  };

  const onDone = () => {
    const pay = then.current;
    then.current = undefined;
    pay?.();
  };

  return { pass, onDone };
}

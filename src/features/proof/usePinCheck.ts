import { useState } from "react";
import { keychainStorage } from "~/wallet/keychain";
import { usePinEntry } from "./usePinEntry";

/** Compares each full entry with the PIN in the secure store, which is asked afresh every time. */
export function usePinCheck(onRight: () => void, onTry?: () => void) {
  const [failures, setFailures] = useState(0);
  const entry = usePinEntry(async (pin) => {
    onTry?.();
    const stored = await keychainStorage.getPinCode();
    // Without a stored PIN there is nothing to be right or wrong about, and digits erased meanwhile are no try.
    if (!stored || entry.read() !== pin) return;
    if (pin === stored) return onRight();
    setFailures((count) => count + 1);
    entry.clear();
  });

  const forget = () => {
    setFailures(0);
    entry.clear();
  };
  return { entry, failures, forget };
}

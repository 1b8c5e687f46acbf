import { useState } from "react";
import { withTimeout } from "~/core/async";
import { useTranslation } from "~/i18n";
import { keychainStorage } from "~/keys/storedSecrets";
import { usePinEntry } from "./usePinEntry";

/**
 * Compares each full entry with the PIN in the secure store, which is asked afresh every time. Wrong ones neither lock the
 * app nor delay the next try: `failures` only shakes the dots and shows the error.
 */
export function usePinCheck(onRight: () => void, onTry?: () => void) {
  const { t } = useTranslation();
  const [failures, setFailures] = useState(0);
  const [isSilent, setIsSilent] = useState(false);

  const entry = usePinEntry(async (pin) => {
    onTry?.();
    const stored = await withTimeout(5000, keychainStorage.getPinCode(), undefined);
    // Without a stored PIN there is nothing to be right or wrong about, and digits erased meanwhile are no try.
    if (stored === null || entry.read() !== pin) return;
    if (pin === stored) return onRight();
    setIsSilent(stored === undefined);
    setFailures((count) => count + 1);
    entry.clear();
  });

  const forget = () => {
    setFailures(0);
    entry.clear();
  };
  const error = failures ? t(isSilent ? "welcombackScreen.noAnswer" : "welcombackScreen.errorMessage") : "";
  return { entry, failures, error, forget };
}

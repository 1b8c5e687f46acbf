import { useState } from "react";
import { usePinEntry } from "~/features/pin/usePinEntry";
import { storePin } from "~/keys/keyJournal";

interface NewPin {
  /** The first six digits are in. */
  onTyped?: () => void;
  /** Both entries are equal: now `store` keeps the PIN. */
  onConfirmed: () => void;
}

/** A PIN that is typed twice, and afresh from the start if the two differ. */
export function useNewPin({ onTyped, onConfirmed }: NewPin) {
  const [step, setStep] = useState<"typing" | "confirm">("typing");
  const [failures, setFailures] = useState(0);
  const [isRefused, setIsRefused] = useState(false);

  const typing = usePinEntry(() => {
    onTyped?.();
    setStep("confirm");
  });
  const confirmation = usePinEntry((pin) => {
    setIsRefused(false);
    if (typing.read() === pin) return onConfirmed();
    typing.clear();
    confirmation.clear();
    setStep("typing");
    setFailures((count) => count + 1);
  });

  /** False: the secure store refused, which the screen then says. Typing the last digit again is another try. */
  const store = async () => {
    const isStored = await storePin(typing.read());
    setIsRefused(!isStored);
    return isStored;
  };

  return { step, entry: step === "typing" ? typing : confirmation, failures, isRefused, store };
}

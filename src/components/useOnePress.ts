import { useEffect, useRef, useState } from "react";
import { useScreenFocused } from "./useScreenFocused";

/**
 * One press, one deed: a second tap is dropped meanwhile, and so is a key that is held down. `act` answers whether it leads
 * to another screen. Then the next press counts when somebody has come back from there.
 */
export function useOnePress(act: () => Promise<boolean>) {
  const isShown = useScreenFocused();
  const [isBusy, setIsBusy] = useState(false);
  // Presses are faster than the screen.
  const phase = useRef<"free" | "busy" | "leaving">("free");

  const turnTo = (next: typeof phase.current) => {
    phase.current = next;
    setIsBusy(next !== "free");
  };
  useEffect(() => {
    if (isShown && phase.current === "leaving") turnTo("free");
  }, [isShown]);

  const press = async () => {
    if (phase.current !== "free") return;
    turnTo("busy");
    let isLeaving = false;
    try {
      isLeaving = await act();
    } finally {
      turnTo(isLeaving ? "leaving" : "free");
    }
  };
  return { press, isBusy: isBusy && isShown };
}

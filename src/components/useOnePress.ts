import { useEffect, useRef, useState } from "react";
import { useScreenFocused } from "./useScreenFocused";

/**
 * Drops double taps and repeated keys while `act` runs. `act` returns whether it opens another screen: then presses are
 * dropped until the user is back.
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

import { useEffect, useRef } from "react";
import { backButton } from "~/platform/backButton";

/** The phone's Back button, or the browser's, while something lies over the screens. The topmost one gets it. */
export function useBack(active: boolean, onBack: () => void) {
  const back = useRef(onBack);
  useEffect(() => {
    back.current = onBack;
  });
  useEffect(() => {
    if (!active) return;
    return backButton.listen(() => {
      back.current();
      return true;
    });
  }, [active]);
}

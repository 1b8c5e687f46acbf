/*
 * Keeps a local copy of the system's setting for reduced motion, filled and followed from the
 * first call of either method.
 */
import { AccessibilityInfo } from "react-native";
import type { ReducedMotion } from "./api";

let isWanted = false;
let isWatching = false;
const listeners = new Set<() => void>();

function watch() {
  if (isWatching) return;
  isWatching = true;
  const heard = (now: boolean) => {
    isWanted = now;
    for (const listener of listeners) listener();
  };
  // Until this answer arrives isWanted gives false. Listeners are then told even if nothing
  // changed, so they can read it again.
  AccessibilityInfo.isReduceMotionEnabled().then(heard, () => {});
  AccessibilityInfo.addEventListener("reduceMotionChanged", heard);
}

export const reducedMotion: ReducedMotion = {
  isWanted() {
    watch();
    return isWanted;
  },
  listen(changed) {
    watch();
    listeners.add(changed);
    return () => {
      listeners.delete(changed);
    };
  },
};

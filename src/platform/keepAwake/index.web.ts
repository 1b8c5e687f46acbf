/*
 * Holds a screen lock while the page is visible, and asks for a new one each time it comes back
 * into view.
 */
import { attempt } from "../attempt";
import type { KeepAwake } from "./api";

export const keepAwake: KeepAwake = {
  start() {
    let lock: Promise<WakeLockSentinel | undefined> | undefined;
    // The browser lets go by itself whenever the page is hidden.
    const hold = () => {
      if (document.visibilityState === "visible") lock = attempt(() => navigator.wakeLock.request("screen"));
    };
    hold();
    document.addEventListener("visibilitychange", hold);
    return () => {
      document.removeEventListener("visibilitychange", hold);
      // The request may still be under way, so the release waits for its answer.
      void lock?.then((held) => held?.release());
    };
  },
};

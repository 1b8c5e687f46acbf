import { latest } from "~/core/latest";
import { attempt } from "../attempt";
import type { Network } from "./api";

/**
 * A browser calls a machine without internet "offline" even while everything the app needs runs on that machine. So
 * its "no" counts only when the place that this page came from does not answer either.
 */
async function isConnected() {
  if (globalThis.navigator?.onLine !== false) return true;
  return attempt(
    () =>
      fetch(location.href, { method: "HEAD", cache: "no-store", signal: AbortSignal.timeout(5000) }).then(() => true),
    false,
  );
}

export const network: Network = {
  isConnected,
  listen(heard) {
    const starting = latest();
    const tell = async () => {
      const stillWanted = starting();
      const connected = await isConnected();
      // A late "no" must not follow the "yes" of a line that is back.
      if (stillWanted()) heard(connected);
    };
    const events = ["online", "offline"];
    for (const event of events) globalThis.addEventListener?.(event, tell);
    tell();
    return () => {
      starting();
      for (const event of events) globalThis.removeEventListener?.(event, tell);
    };
  },
};

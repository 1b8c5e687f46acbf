import { attempt } from "../attempt";
import type { Network } from "./api";

/**
 * A browser calls a machine without internet "offline" even while everything the app needs runs on that machine. So
 * its "no" counts only when the place that this page came from does not answer either.
 */
async function isConnected() {
  if (globalThis.navigator?.onLine !== false) return true;
  return attempt(() => fetch(location.href, { method: "HEAD", cache: "no-store" }).then(() => true), false);
}

export const network: Network = {
  isConnected,
  listen(heard) {
    const tell = async () => heard(await isConnected());
    const events = ["online", "offline"];
    for (const event of events) globalThis.addEventListener?.(event, tell);
    tell();
    return () => {
      for (const event of events) globalThis.removeEventListener?.(event, tell);
    };
  },
};

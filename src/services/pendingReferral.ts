import { storage } from "~/platform/storage";

const KEY = "referral";

/** A friend's code that no wallet has applied yet. It outlives the app: people close it before they have a wallet. */
export const pendingReferral = {
  read: () => storage.get(KEY),
  keep: (code: string) => storage.set(KEY, code),
  forget: () => storage.remove(KEY),
};

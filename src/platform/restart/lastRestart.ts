import { storage } from "../storage";

const KEY = "restartedAt";

/** When the app last started itself anew, in storage: nothing else outlives that. */
export const lastRestart = {
  note: () => storage.set(KEY, String(Date.now())),
  isRecent: async () => Math.abs(Date.now() - Number(await storage.get(KEY))) < 30_000,
};

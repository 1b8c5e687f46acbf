import { sleeper } from "~/core/async";
import { readState } from "~/store/access";

/** Waits until the owner has opened the app. False when that takes more than three minutes. */
export async function delayUntilAppUnlock(): Promise<boolean> {
  for (let waits = 1; !readState().auth.isAppUnlocked; waits++) {
    await sleeper(1000);
    if (waits === 202) return false;
  }
  return true;
}

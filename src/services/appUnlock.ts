import { sleeper } from "~/core/async";
import { appState } from "~/platform/appState";
import { readState } from "~/store/access";

/** Waits until the owner has opened the app. False when that takes more than three minutes. */
export async function delayUntilAppUnlock(): Promise<boolean> {
  for (let waits = 1; !readState().auth.isAppUnlocked; waits++) {
    await sleeper(1000);
    if (waits === 202) return false;
  }
  return true;
}

/** Waits, for as long as it takes, until the owner can read what the app shows. */
export async function delayUntilInFront(): Promise<void> {
  while (!readState().auth.isAppUnlocked || appState.current() !== "active") await sleeper(1000);
}

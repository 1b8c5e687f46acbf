import { sleeper } from "~/core/async";
import { appState } from "~/platform/appState";
import { readState, staticDispatch } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { NavigationService } from "./navigation";
import { Screen_Name } from "./screenNames";

interface UnlockOptions {
  /** The time between two looks, a second if it is not given. */
  ms?: number;
  /** What to do then. */
  delayedCall?: () => void;
}

/** For ways into the app that take their time: a lock that has come meanwhile is opened by its owner alone. */
export function openUnlessLocked() {
  if (NavigationService.getCurrentRoute() !== Screen_Name.Welcomeback) staticDispatch(setIsAppUnlocked(true));
}

/** Waits until the owner has opened the app. Gives up after 202 looks, and returns false. */
export async function delayUntilAppUnlock({ ms, delayedCall }: UnlockOptions = {}): Promise<boolean> {
  for (let waits = 1; !readState().auth.isAppUnlocked; waits++) {
    await sleeper(ms || 1000);
    if (waits === 202) return false;
  }
  delayedCall?.();
  return true;
}

/** Waits, for as long as it takes, until the owner can read what the app shows. */
export async function delayUntilInFront(): Promise<void> {
  while (!readState().auth.isAppUnlocked || appState.current() !== "active") await sleeper(1000);
}

import { withTimeout } from "~/core/async";

let running = 0;
const waiting: (() => void)[] = [];

/** For an action that the user has confirmed: its key stays available until it is done, even when the app is locked. */
export async function whileKeyIsUsed<Answer>(action: () => Promise<Answer>): Promise<Answer> {
  running++;
  try {
    return await action();
  } finally {
    running--;
    if (!running) for (const go of waiting.splice(0)) go();
  }
}

/** Resolves when no confirmed action needs a key any more. */
export const whenKeysAreIdle = () => new Promise<void>((done) => (running ? waiting.push(done) : done()));

/** A node that hangs must not block the switch to another wallet. */
const LONGEST_WAIT_MS = 30_000;

/** For a switch of wallets: what was confirmed for the earlier one is still sent. */
export const whenKeysAreIdleSoon = () => withTimeout(LONGEST_WAIT_MS, whenKeysAreIdle(), undefined);

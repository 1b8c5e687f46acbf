import { withTimeout } from "~/core/async";

let running = 0;
const waiting: (() => void)[] = [];

/** For what a person has confirmed: its key stays until it has left, even when the app is locked meanwhile. */
export async function whileKeyIsUsed<Answer>(action: () => Promise<Answer>): Promise<Answer> {
  running++;
  try {
    return await action();
  } finally {
    running--;
    if (!running) for (const go of waiting.splice(0)) go();
  }
}

/** Answers once nothing confirmed is left to sign. */
export const keysAreIdle = () => new Promise<void>((done) => (running ? waiting.push(done) : done()));

/** A node that hangs must not keep anybody from another wallet. */
const LONGEST_WAIT_MS = 30_000;

/** For a switch of wallets: the earlier one sends what was confirmed for it. */
export const keysAreIdleSoon = () => withTimeout(LONGEST_WAIT_MS, keysAreIdle(), undefined);

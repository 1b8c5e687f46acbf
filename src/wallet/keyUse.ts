let running = 0;
const waiting: (() => void)[] = [];

/** For what a person has confirmed: its key stays until it is signed, even when the app is locked meanwhile. */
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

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

const keyIsIdle = () => new Promise<void>((done) => (running ? waiting.push(done) : done()));

let lock = { areKeysGone: false };

/** The app is locked. What `forget` drops comes back with `unlockKeys`. */
export async function lockKeys(forget: () => void) {
  const mine = { areKeysGone: false };
  lock = mine;
  await keyIsIdle();
  if (lock !== mine) return;
  forget();
  mine.areKeysGone = true;
}

/** The app is open again. True: the keys have gone and must be read anew. */
export function unlockKeys(): boolean {
  const { areKeysGone } = lock;
  lock = { areKeysGone: false };
  return areKeysGone;
}

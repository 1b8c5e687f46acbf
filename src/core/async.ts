export const sleeper = (ms: number) => new Promise<void>((done) => setTimeout(done, ms));

/** Waits for the operation, but no longer than the time; the operation itself goes on. */
export async function timeoutPromise(operation: Promise<unknown>, ms: number): Promise<void> {
  await Promise.race([operation, sleeper(ms)]);
}

/** The operation's answer, or `otherwise` when it takes too long. The operation itself goes on. */
export const withTimeout = <T>(ms: number, operation: Promise<T>, otherwise: T): Promise<T> =>
  Promise.race([operation, sleeper(ms).then(() => otherwise)]);

/** For a question whose answer is awaited later, or not at all: its failure counts only then. */
export function askAhead<T>(operation: Promise<T>): Promise<T> {
  operation.catch(() => {});
  return operation;
}

/** The first answer that is not undefined; undefined when there is none. The operations must not fail. */
export const firstAnswer = <T>(operations: Promise<T | undefined>[]): Promise<T | undefined> =>
  new Promise((done) => {
    for (const operation of operations) operation.then((answer) => answer !== undefined && done(answer));
    Promise.all(operations).then(() => done(undefined));
  });

/**
 * The first answer to one of the questions. The next one is asked when the last has no answer, or none after `ms` milliseconds:
 * a late one still counts. The questions must not fail.
 */
export async function askInTurn<T>(
  ms: number,
  [ask, ...rest]: (() => Promise<T | undefined>)[],
): Promise<T | undefined> {
  if (!ask) return undefined;
  const asking = ask();
  return (await withTimeout(ms, asking, undefined)) ?? firstAnswer([asking, askInTurn(ms, rest)]);
}

/**
 * The answers that there are when the time is up, as soon as all have answered, or when it is `enough`. The operations must not
 * fail.
 */
export async function answersWithin<T>(
  ms: number,
  operations: Promise<T | undefined>[],
  ...enough: Promise<unknown>[]
): Promise<T[]> {
  const answers: T[] = [];
  const all = operations.map((operation) => operation.then((answer) => answer !== undefined && answers.push(answer)));
  await Promise.race([Promise.all(all), sleeper(ms), ...enough]);
  return [...answers];
}

/** Like timeoutPromise, but running out of time is a failure with the given message. */
export async function promiseRacing<A extends unknown[]>(
  message: string,
  ms: number = 10_000,
  operation: (...args: A) => Promise<unknown>,
  ...args: A
): Promise<void> {
  const late = async () => {
    await sleeper(ms);
    throw new Error(message);
  };
  await Promise.race([operation(...args), late()]);
}

/** Runs the operation until it succeeds; a pause follows every failure, the last one included. */
export async function retryFuntion<A extends unknown[]>(
  attempts: number | undefined,
  pause: number | undefined,
  operation: (args?: A) => unknown,
  _label?: string,
  ...args: A
): Promise<void> {
  const tries = attempts ?? 5;
  for (let failures = 0; failures < tries; ) {
    try {
      await (args.length ? operation(args) : operation());
      return;
    } catch (error) {
      failures++;
      await sleeper(pause ?? 700);
      if (failures >= tries) throw error;
    }
  }
}

/** Calls `ask` until it returns a value, or until the time is up. Errors count as no value. */
export async function pollUntil<T>(
  ask: () => Promise<T | null | undefined>,
  { first = 0, pause, timeout }: { first?: number; pause: number; timeout: number },
): Promise<T | undefined> {
  await sleeper(first);
  for (const end = Date.now() + timeout; ; await sleeper(pause)) {
    const answer = await ask().catch(() => undefined);
    if (answer !== undefined && answer !== null) return answer;
    if (Date.now() + pause > end) return undefined;
  }
}

// Agreed names that nothing in the app calls

/** Sorts in place, one comparison at a time. Every pair is asked about, so keep the lists short. */
export async function asyncSort<T>(list: T[], compare: (a: T, b: T) => Promise<number | bigint>): Promise<T[]> {
  for (let pass = 0; pass < list.length; pass++) {
    for (let j = 0; j < list.length - pass - 1; j++) {
      const [a, b] = [list[j] as T, list[j + 1] as T];
      if ((await compare(a, b)) > 0) {
        list[j] = b;
        list[j + 1] = a;
      }
    }
  }
  return list;
}

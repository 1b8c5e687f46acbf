/** Lets only so many actions run at a time. The others are queued. */
export function limitConcurrency(most: number) {
  let running = 0;
  const line: (() => void)[] = [];
  return async <Answer>(action: () => Promise<Answer>): Promise<Answer> => {
    if (running < most) running++;
    else await new Promise<void>((go) => line.push(go));
    try {
      return await action();
    } finally {
      const next = line.shift();
      if (next) next();
      else running--;
    }
  };
}

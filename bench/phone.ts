interface Start {
  /** Milliseconds of work until something is drawn, and until the first screen is there. */
  picture: number;
  screen: number;
}

/** The slowest quarter tells of the machine. */
function mean(starts: Start[], figure: keyof Start) {
  const times = starts.map((start) => start[figure]).sort((a, b) => a - b);
  const usual = times.slice(0, Math.ceil(times.length * 0.75));
  return usual.reduce((sum, time) => sum + time, 0) / usual.length;
}

/** How the app starts on the phones' engine, to an app of one word. Native parts cost nothing there. */
export async function measurePhone(app: () => Promise<Start>, word: () => Promise<Start>) {
  const starts: Record<"app" | "word", Start[]> = { app: [], word: [] };
  // The engine's clock knows whole milliseconds only: the short start is taken more often.
  for (let round = 0; round < 120; round++) {
    starts.word.push(await word());
    if (round % 4 === 0) starts.app.push(await app());
  }
  const base = mean(starts.word, "screen");
  return { picture: mean(starts.app, "picture") / base, screen: mean(starts.app, "screen") / base };
}

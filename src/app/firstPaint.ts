let shown = () => {};

/** What is not needed for the first screen waits for this. */
export const firstScreen = new Promise<void>((done) => {
  shown = done;
});

export const firstScreenIsShown = () => shown();

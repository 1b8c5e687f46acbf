let ignored = false;
let lapsing: ReturnType<typeof setTimeout> | undefined;

/**
 * Set it just before a system dialog sends the app to the background, or the wallet locks behind the dialog. Its owner
 * gets a minute for it. It lapses by itself: a dialog that never opens must not keep the lock off. Where one dialog may
 * follow another, it takes a longer time `forMs`, and has to be taken back.
 */
export function setIgnoreBackgroundState(ignore: boolean, forMs = 1000) {
  clearTimeout(lapsing);
  ignored = ignore;
  lapsing = setTimeout(() => {
    ignored = false;
  }, forMs);
}

export const isBackgroundStateIgnored = () => ignored;

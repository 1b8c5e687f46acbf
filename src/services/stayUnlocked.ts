let ignored = false;

/**
 * Set it just before a system dialog sends the app to the background, or the wallet locks behind the dialog.
 * It lapses by itself: a dialog that never opens must not keep the lock off.
 */
export function setIgnoreBackgroundState(ignore: boolean) {
  ignored = ignore;
  setTimeout(() => {
    ignored = false;
  }, 1000);
}

export const isBackgroundStateIgnored = () => ignored;

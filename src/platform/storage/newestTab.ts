import { restart } from "../restart";

/**
 * A tab holds the whole state and writes it as a whole: of two at work, each would undo what the other has done, new
 * wallets included. So only the newest one writes. An earlier one reloads as soon as it is used again.
 */
export const newestTab = { isThis: true };

function giveWay() {
  newestTab.isThis = false;
  document.body.inert = true;
  const returned = () => document.visibilityState === "visible" && restart.app();
  for (const event of ["focus", "pointerdown", "keydown", "visibilitychange"]) addEventListener(event, returned);
}

// The lock is held until the page goes, or until a newer tab takes it away.
if (globalThis.document && navigator.locks)
  navigator.locks
    .request("tazmi", { steal: true }, () => new Promise(() => {}))
    .catch((error) => error.name === "AbortError" && giveWay());

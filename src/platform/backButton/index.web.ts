import type { BackButton, BackListener } from "./api";

// The browser's Back is to do what a phone's does. For that the page puts a second entry of its own in front of its
// first: Back then leads to the first one, the app answers, and the page steps forward again.

const INSIDE = "inside";
let listeners: BackListener[] = [];

const isInside = () => history.state === INSIDE;

// Browsers pass over entries that were made before the user touched the page.
const stepInside = () => {
  if (!isInside()) history.pushState(INSIDE, "");
};

function onPopState() {
  if (isInside()) return;
  const handled = listeners.toReversed().some((pressed) => pressed());
  if (handled) history.forward();
  else history.back();
}

function start() {
  globalThis.addEventListener?.("popstate", onPopState);
  for (const touch of ["pointerup", "keyup"]) globalThis.addEventListener?.(touch, stepInside);
}

export const backButton: BackButton = {
  listen(pressed) {
    if (!listeners.length) start();
    listeners = [...listeners, pressed];
    return () => {
      listeners = listeners.filter((listener) => listener !== pressed);
    };
  },
};

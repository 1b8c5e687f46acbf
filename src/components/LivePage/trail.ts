import type { Place } from "./api";

/**
 * The pages that a frame has shown. A browser keeps the frame's history in one line with the app's own, so that going back
 * in it would lead out of the app in the end: here each step is an address to open.
 */
export function startTrail(first: string) {
  let pages = [first];
  let at = 0;
  /** While a page is loading, messages of the last one may still arrive. */
  let left: string | undefined;
  let isArriving = true;

  return {
    /** The frame is at this page. */
    reach(url: string) {
      if (url === left) return;
      // Where an address leads on to another one, that one takes its place.
      if (isArriving) pages[at] = url;
      else if (url === pages[at - 1]) at--;
      else if (url === pages[at + 1]) at++;
      else if (url !== pages[at]) pages = [...pages.slice(0, ++at), url];
      isArriving = false;
      left = undefined;
    },

    /** The address to open for a step back (-1) or forward (1), if there is one. */
    step(by: -1 | 1) {
      const next = pages[at + by];
      if (next === undefined) return;
      left = pages[at];
      isArriving = true;
      at += by;
      return next;
    },

    place: (): Place => ({ url: pages[at] ?? first, canGoBack: at > 0, canGoForward: at < pages.length - 1 }),
  };
}

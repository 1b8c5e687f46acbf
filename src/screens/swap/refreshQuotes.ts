import type { SwapQuote } from "~/features/swap/types";
import { appState } from "~/platform/appState";

/** How long a route is shown before the markets are asked again. */
export const FRESH = 30_000;
/** The quickest market is seldom the best: the others get this long before a swap can begin. */
const GRACE = 1000;

/** The routes for one question. */
export interface Offers {
  question: string;
  /** Best first. */
  routes: SwapQuote[];
  /** Markets are still being asked: it is too early to decide. */
  isLoading: boolean;
  /** When they began to be fresh. */
  since: number;
}

export type Ask = (
  question: string,
  signal: AbortSignal,
  onRoutes: (routes: SwapQuote[]) => void,
) => Promise<SwapQuote[]>;

/**
 * Keeps the routes for the newest question fresh. Whatever is answered to an earlier one is dropped. While a question is
 * asked once more, the routes that are there stay until better ones have come.
 */
export function keepQuotes(ask: Ask, tell: (offers: Offers) => void) {
  let question: string | undefined;
  let known: Offers | undefined;
  let askedAt = Date.now();
  let isHeld = false;
  let isSeen = true;
  /** A refresh became due while the screen was hidden. */
  let isMissed = false;
  let waiting: ReturnType<typeof setTimeout> | undefined;
  let running = new AbortController();

  const request = async (asked: string) => {
    running.abort();
    running = new AbortController();
    const { signal } = running;
    askedAt = Date.now();
    const isRenewal = known?.question === asked && known.routes.length > 0;
    let isLoading = true;
    let routes: SwapQuote[] = [];
    const publish = () => {
      if (signal.aborted || (isRenewal && isLoading)) return;
      known = { question: asked, routes, isLoading, since: askedAt };
      tell(known);
    };
    const settle = () => {
      isLoading = false;
      publish();
    };
    let grace: ReturnType<typeof setTimeout> | undefined;
    const onRoutes = (found: SwapQuote[]) => {
      routes = found;
      if (found.length) grace ??= setTimeout(settle, GRACE);
      publish();
    };
    publish();
    routes = await ask(asked, signal, onRoutes).catch(() => []);
    clearTimeout(grace);
    settle();
  };

  const askAfter = (pause: number) => {
    clearTimeout(waiting);
    waiting = setTimeout(() => {
      isMissed = !isSeen || appState.current() === "background";
      if (question !== undefined && !isHeld && !isMissed) request(question);
      askAfter(FRESH);
    }, pause);
  };

  /** Refreshes at once what became old during the pause. */
  const wake = () => {
    if (!isHeld && isSeen && (isMissed || Date.now() - askedAt > FRESH)) askAfter(0);
  };

  return {
    wake,
    /** Sets the question, or none, once it is unchanged for `quiet` milliseconds. */
    want(next: string | undefined, quiet: number) {
      running.abort();
      question = next;
      // The form has changed: no sheet and no payment needs the old routes any more.
      isHeld = false;
      askAfter(quiet);
    },
    /** No refresh while another screen is shown. */
    setSeen(isNowSeen: boolean) {
      isSeen = isNowSeen;
      wake();
    },
    /** No refresh while the user confirms or pays. */
    setHeld(isNowHeld: boolean) {
      isHeld = isNowHeld;
      wake();
    },
    stop() {
      running.abort();
      clearTimeout(waiting);
    },
  };
}

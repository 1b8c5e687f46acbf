import type { Ref } from "react";

export interface LivePageHandle {
  /**
   * Runs a script in the page that is shown. Nothing hears of its result, or of its failure. With an `origin` it runs in a
   * page from there or not at all: what is meant for one page no other one may read.
   */
  run(script: string, origin?: string): void;
  reload(): void;
  goBack(): void;
  goForward(): void;
}

/** Where a page is, by the view's word and not the page's, and where it can go from there. */
export interface Place {
  url: string;
  canGoBack: boolean;
  canGoForward: boolean;
}

export interface LivePageProps {
  ref?: Ref<LivePageHandle>;
  /** Pages over http and https only. A page of the app itself is refused: it would reach the app's data. */
  url: string;
  /**
   * Runs in every page before the page's own scripts. A browser puts no script into somebody else's page: there it has to
   * bring them along, and any other page is shown without them.
   */
  script?: string;
  userAgent?: string;
  /** A text that the page has posted, with the address that it was posted from: the view's word, not the page's. */
  onMessage?: (text: string, from: string) => void;
  /** From 0 to 1. */
  onProgress?: (progress: number) => void;
  onMove?: (place: Place) => void;
  /** Whether the page that has loaded lacks the scripts, so that nothing is heard of it. Browsers only. */
  onSilence?: (isSilent: boolean) => void;
  /** The page at this address could not be loaded. */
  onError?: (url: string) => void;
  /** Asked before the page goes elsewhere, to the app itself as well. False keeps it where it is. Phones only. */
  mayOpen?: (url: string) => boolean;
}

import type { Ref } from "react";

export interface LivePageHandle {
  /**
   * Runs a script in the page that is shown. Its result and its errors are ignored. With an `origin` it runs only in a
   * page from there, so that no other page can read what it contains.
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
   * Runs in every page before the page's own scripts. A browser cannot add scripts to a foreign page: there only pages
   * that include them have them.
   */
  script?: string;
  userAgent?: string;
  /** A text that the page has posted, with the address that it was posted from: the view's word, not the page's. */
  onMessage?: (text: string, from: string) => void;
  /** From 0 to 1. */
  onProgress?: (progress: number) => void;
  onMove?: (place: Place) => void;
  /** Whether the loaded page lacks the scripts, and so cannot send messages. Browsers only. */
  onSilence?: (isSilent: boolean) => void;
  /** The page at this address could not be loaded. */
  onError?: (url: string) => void;
  /** Asked before the page goes elsewhere, to the app itself as well. False keeps it where it is. Phones only. */
  mayOpen?: (url: string) => boolean;
}

export interface Links {
  /** Hands an address to the system: a browser, a mail program, another app. False when nothing takes it. */
  open(url: string): Promise<boolean>;
  /** The link that opened the app, if one did. */
  first(): Promise<string | undefined>;
  /** Links that arrive while the app runs, until the returned function is called. */
  listen(heard: (url: string) => void): () => void;
}

export interface Restart {
  /** Starts the app's code anew; what is stored stays. */
  app(): void;
}

export interface StoreVersion {
  /** The version that the app store offers now. `undefined`: there is no store, or it did not answer. */
  published(): Promise<string | undefined>;
  /** The store's page for this app, if the store offers a newer version than this one. */
  newer(): Promise<{ url: string } | undefined>;
}

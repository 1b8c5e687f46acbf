export interface StoreVersion {
  /** The version that the app store offers now. `null`: no store has the app. `undefined`: the store did not answer. */
  published(): Promise<string | null | undefined>;
  /** The store's page for this app, if the store offers a newer version than this one. */
  newer(): Promise<{ url: string } | undefined>;
}

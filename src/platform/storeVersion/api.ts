export interface StoreVersion {
  /** The version that the app store offers now. `undefined`: there is no store, or it did not answer. */
  published(): Promise<string | undefined>;
  /** Opens the app's page in the store. */
  open(): Promise<boolean>;
}

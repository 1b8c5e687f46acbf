export interface Credentials {
  username: string;
  password: string;
}

/**
 * Secrets, readable by this app alone, on this device alone and only while it is unlocked. An entry is found by its
 * server or by its service; the two kinds never meet.
 */
export interface SecureStore {
  /** False: nothing was changed, an older entry still stands. */
  setInternetCredentials(server: string, username: string, password: string): Promise<boolean>;
  /** `null`: there is none. `undefined`: the store did not answer, so the entry may well exist. */
  getInternetCredentials(server: string): Promise<Credentials | null | undefined>;
  resetInternetCredentials(server: string): Promise<boolean>;
  setGenericPassword(username: string, password: string, options: { service: string }): Promise<boolean>;
  getGenericPassword(options: { service: string }): Promise<Credentials | null | undefined>;
  resetGenericPassword(options: { service: string }): Promise<boolean>;
}

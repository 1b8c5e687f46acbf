/** Texts by key, of any length. Not for secrets: anyone with the device in hand can read them. */
export interface Storage {
  /** `null`: nothing is stored there. `undefined`: it could not be read, so do not take it for empty. */
  get(key: string): Promise<string | null | undefined>;
  /** False: the old value still stands. */
  set(key: string, value: string): Promise<boolean>;
  remove(key: string): Promise<boolean>;
  /** `undefined`: they could not be read. */
  keys(): Promise<string[] | undefined>;
}

/** Text files in the user's own cloud documents. Paths begin with "/". */
export interface Cloud {
  /** Android asks for a Google account first. False: what follows will fail too. */
  signIn(): Promise<boolean>;
  /** The names of a folder's files. `undefined`: the cloud did not answer, or there is no such folder. */
  list(folder: string): Promise<string[] | undefined>;
  /** `undefined`: the cloud did not answer, so something may well be there. */
  exists(path: string): Promise<boolean | undefined>;
  makeFolder(path: string): Promise<boolean>;
  write(path: string, text: string): Promise<boolean>;
  read(path: string): Promise<string | undefined>;
}

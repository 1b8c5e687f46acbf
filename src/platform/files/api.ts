/** The app's own files, by full address (`device.documentsFolder` and what lies below it). */
export interface Files {
  /** Makes the folder and those above it; one that exists already is fine. */
  makeFolder(folder: string): Promise<boolean>;
  /** What stood at the new place is replaced. Also takes pictures from the picker. */
  move(from: string, to: string): Promise<boolean>;
  remove(file: string): Promise<boolean>;
  /** An address that an image can show now; it does not outlive this run. `undefined`: there is no such file. */
  url(file: string): Promise<string | undefined>;
}

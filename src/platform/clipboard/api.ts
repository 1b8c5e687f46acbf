export interface Clipboard {
  /** `undefined`: there is no text, or the user did not allow it. */
  read(): Promise<string | undefined>;
  write(text: string): Promise<boolean>;
}

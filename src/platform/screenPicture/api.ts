export interface ScreenPicture {
  /** A small picture of what is on screen now, as the address of a file. Undefined where the device takes none. */
  take(size: { width: number; height: number }): Promise<string | undefined>;
}

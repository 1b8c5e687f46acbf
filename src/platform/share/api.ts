export interface Share {
  /** "copied": this device has nothing to share with, so the text is on the clipboard. Say so on screen. */
  text(message: string, title?: string): Promise<"shared" | "cancelled" | "copied" | "failed">;
}

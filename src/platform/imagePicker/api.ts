export interface Picture {
  /** Short-lived: to keep the picture, move it with `files`. */
  uri: string;
  /** The file's own name, if it has one, without a folder. */
  name?: string;
}

export interface ImagePicker {
  /** One picture, uncropped. `undefined`: the user changed their mind, or there is nothing to pick with. */
  pick(source: "library" | "camera"): Promise<Picture | undefined>;
  /** The text of the first QR code in a picture. */
  readQR(uri: string): Promise<string | undefined>;
}

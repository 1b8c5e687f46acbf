/** The picture that the system shows while the app's code loads. */
export interface Splash {
  /** Keeps it until `hide`. To be called before anything is drawn. */
  hold(): void;
  hide(): void;
}

export interface ScreenCapture {
  /**
   * Keeps what is on screen out of screenshots, recordings and the app switcher until the returned function is called.
   * `tried` is called when the user takes a screenshot.
   */
  protect(tried?: () => void): () => void;
}

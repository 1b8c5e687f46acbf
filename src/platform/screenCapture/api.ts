export interface ScreenCapture {
  /**
   * Keeps what is on screen out of screenshots, recordings and the app switcher until the returned function is called.
   * `tried`: somebody took a screenshot all the same.
   */
  protect(tried?: () => void): () => void;
}

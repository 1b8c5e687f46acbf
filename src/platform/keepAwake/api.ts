export interface KeepAwake {
  /** The display stays on until the returned function is called. */
  start(): () => void;
}

export interface Network {
  /** `undefined`: the device cannot tell. Only a plain "no" is a reason to stop anyone. */
  isConnected(): Promise<boolean | undefined>;
  /** Tells the state now and at each change, until the returned function is called. */
  listen(heard: (connected: boolean | undefined) => void): () => void;
}

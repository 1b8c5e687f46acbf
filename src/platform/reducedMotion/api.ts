/** Whether the user has asked the system for less motion. */
export interface ReducedMotion {
  isWanted(): boolean;
  listen(changed: () => void): () => void;
}

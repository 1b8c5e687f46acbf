/** Whether the press is dealt with. If not, the next listener hears of it. */
export type BackListener = () => boolean;

export interface BackButton {
  /** The newest listener hears first, until the returned function is called. */
  listen(pressed: BackListener): () => void;
}

/** Whether the press was handled. If not, the next listener is called. */
export type BackListener = () => boolean;

export interface BackButton {
  /** The newest listener is called first. The returned function removes it. */
  listen(pressed: BackListener): () => void;
}

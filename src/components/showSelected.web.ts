import { flushSync } from "react-dom";
import type { FocusEvent } from "react-native";

/**
 * Has a field that gets the focus show another text, and selects that. Both at once: a moment later, what is pasted or filled in
 * would be added to the text instead of replacing it.
 */
export function showSelected({ target }: FocusEvent, show: () => void) {
  flushSync(show);
  (target as unknown as HTMLInputElement).select();
}

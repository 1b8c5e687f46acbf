import { type RefObject, useEffect } from "react";
import type { GestureResponderHandlers, View } from "react-native";

type BrowserHandlers = GestureResponderHandlers & { onClickCapture?: (event: Event) => void };

/**
 * Keeps the end of a drag from counting as a tap on what lies under the mouse. The toolkit knows how, but its views do
 * not hand that on to the browser. Phones do not need it.
 */
export function useDragEnd(view: RefObject<View | null>, panHandlers: GestureResponderHandlers) {
  const { onClickCapture } = panHandlers as BrowserHandlers;
  useEffect(() => {
    if (!onClickCapture) return;
    const element = view.current as unknown as HTMLElement | null;
    element?.addEventListener("click", onClickCapture, true);
    return () => element?.removeEventListener("click", onClickCapture, true);
  }, [view, onClickCapture]);
}

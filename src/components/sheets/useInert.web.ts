import { type RefObject, useLayoutEffect } from "react";
import type { View } from "react-native";

/**
 * Takes presses and keys from a view and all that it holds. `pointerEvents` is not enough in browsers: a part that takes
 * presses itself, such as a line of text in a row, still does so inside of something that takes none.
 */
export function useInert(view: RefObject<View | null>, isInert: boolean) {
  useLayoutEffect(() => {
    const element = view.current as unknown as HTMLElement | null;
    if (element) element.inert = isInert;
  }, [view, isInert]);
}

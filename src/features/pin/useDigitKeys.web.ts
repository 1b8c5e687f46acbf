import { NavigationContext } from "@react-navigation/native";
import { type RefObject, useContext, useEffect, useRef } from "react";
import type { View } from "react-native";

/** Whether nothing lies over the pad: a dialog or another screen there has the keyboard to itself. */
function isOpen(pad: Element, isFocused: boolean) {
  const { left, top, width, height } = pad.getBoundingClientRect();
  // The screen still slides in: digits typed at once must not be lost.
  if (left + width / 2 >= innerWidth) return isFocused;
  return pad.contains(document.elementFromPoint(left + width / 2, top + height / 2));
}

/** A keyboard types on the pad too. */
export function useDigitKeys(pad: RefObject<View | null>, onDigit: (digit: string) => void, onErase: () => void) {
  // Asked at each key only: the pad is not drawn again when its screen leaves.
  const navigation = useContext(NavigationContext);
  const latest = useRef({ onDigit, onErase, navigation });
  useEffect(() => {
    latest.current = { onDigit, onErase, navigation };
  });

  useEffect(() => {
    const pressed = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) => {
      // In the browser a view is the page's own element.
      const element = pad.current as unknown as HTMLElement | null;
      const isDigit = /^\d$/.test(key);
      if (ctrlKey || metaKey || altKey || !(isDigit || key === "Backspace") || !element) return;
      if (!isOpen(element, latest.current.navigation?.isFocused() ?? true)) return;
      // Else the browser would draw a ring around the digit that was tapped last.
      element.focus({ preventScroll: true });
      if (isDigit) latest.current.onDigit(key);
      else latest.current.onErase();
    };
    document.addEventListener("keydown", pressed);
    return () => document.removeEventListener("keydown", pressed);
  }, [pad]);
}

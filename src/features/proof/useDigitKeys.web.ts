import { type RefObject, useEffect, useRef } from "react";
import type { View } from "react-native";

/** Whether nothing lies over the pad: a dialog or another screen there has the keyboard to itself. */
function isOpen(pad: Element) {
  const { left, top, width, height } = pad.getBoundingClientRect();
  return pad.contains(document.elementFromPoint(left + width / 2, top + height / 2));
}

/** A keyboard types on the pad too. */
export function useDigitKeys(pad: RefObject<View | null>, onDigit: (digit: string) => void, onErase: () => void) {
  const actions = useRef({ onDigit, onErase });
  useEffect(() => {
    actions.current = { onDigit, onErase };
  });

  useEffect(() => {
    const pressed = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) => {
      // In the browser a view is the page's own element.
      const element = pad.current as unknown as HTMLElement | null;
      const isDigit = /^\d$/.test(key);
      if (ctrlKey || metaKey || altKey || !(isDigit || key === "Backspace") || !element || !isOpen(element)) return;
      // Else the browser would draw a ring around the digit that was tapped last.
      element.focus({ preventScroll: true });
      if (isDigit) actions.current.onDigit(key);
      else actions.current.onErase();
    };
    document.addEventListener("keydown", pressed);
    return () => document.removeEventListener("keydown", pressed);
  }, [pad]);
}

import { type RefObject, useEffect, useRef } from "react";
import type { View } from "react-native";

const focusable = "a[href],button,input,textarea,select,[tabindex]:not([tabindex='-1'])";

/** Takes the keyboard into the dialog, keeps Tab inside it and gives the focus back in the end. Escape asks to close. */
export function useDialogFocus(dialog: RefObject<View | null>, onEscape: () => void) {
  const ask = useRef(onEscape);
  useEffect(() => {
    ask.current = onEscape;
  });

  useEffect(() => {
    // In the browser a view is the page's own element.
    const element = dialog.current as unknown as HTMLElement | null;
    if (!element) return;
    const before = document.activeElement;
    if (!element.contains(before)) element.focus({ preventScroll: true });

    const pressed = (event: KeyboardEvent) => {
      if (event.key === "Escape") return ask.current();
      if (event.key !== "Tab") return;
      const stops = [...element.querySelectorAll<HTMLElement>(focusable)].filter((stop) => stop.offsetParent);
      const from = event.shiftKey ? stops[0] : stops.at(-1);
      if (document.activeElement !== from && element.contains(document.activeElement)) return;
      event.preventDefault();
      (event.shiftKey ? stops.at(-1) : stops[0])?.focus();
    };
    element.addEventListener("keydown", pressed);
    return () => {
      element.removeEventListener("keydown", pressed);
      // The dialog is gone from the page by now, and the focus with it, unless the person has moved it.
      if (before instanceof HTMLElement && document.activeElement === document.body)
        before.focus({ preventScroll: true });
    };
  }, [dialog]);
}

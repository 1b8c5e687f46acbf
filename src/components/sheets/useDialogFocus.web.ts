import { type RefObject, useEffect, useRef } from "react";
import type { View } from "react-native";

const focusable = "a[href],button,input,textarea,select,[tabindex]";

/** Where Tab stops inside the element, in order. */
const stopsIn = (element: HTMLElement) =>
  [...element.querySelectorAll<HTMLElement>(focusable)].filter(
    (stop) => stop.tabIndex >= 0 && !stop.matches(":disabled") && stop.offsetParent,
  );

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
    // An alert brings its own name: the reader says it when the focus comes to it.
    const named = element.querySelector<HTMLElement>("[role=alertdialog]") ?? element;
    named.tabIndex = -1;
    named.style.outline = "none";
    if (!element.contains(before)) named.focus({ preventScroll: true });

    // A press may take away what had the focus, such as a sheet's own Back. Then no key would reach the dialog.
    const keeper = new MutationObserver(() => {
      if (document.activeElement === document.body) named.focus({ preventScroll: true });
    });
    keeper.observe(element, { childList: true, subtree: true });

    const pressed = (event: KeyboardEvent) => {
      if (event.key === "Escape") return ask.current();
      if (event.key !== "Tab") return;
      const stops = stopsIn(element);
      const [first, last] = event.shiftKey ? [stops.at(-1), stops[0]] : [stops[0], stops.at(-1)];
      // The dialog itself holds the focus at first, and the way back from there leads out.
      const focused = document.activeElement as HTMLElement;
      if (focused !== last && stops.includes(focused)) return;
      event.preventDefault();
      first?.focus();
    };
    element.addEventListener("keydown", pressed);
    return () => {
      keeper.disconnect();
      element.removeEventListener("keydown", pressed);
      // The dialog is gone from the page by now, and the focus with it, unless the user has moved it.
      if (before instanceof HTMLElement && document.activeElement === document.body)
        before.focus({ preventScroll: true });
    };
  }, [dialog]);
}

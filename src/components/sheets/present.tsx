import type { ReactNode } from "react";
import { appState } from "~/platform/appState";
import { dropLayer, newLayerId, putLayer } from "./layers";
import { Overlay, type OverlayLook } from "./Overlay";

/**
 * Shows something over the screens, from any code. Its content gets the function that closes it, and so does the
 * caller. It closes when the app is left. What is opened out of sight waits behind the lock, or it could be answered
 * without the PIN.
 */
export function present(
  content: (close: () => void) => ReactNode,
  look?: OverlayLook,
  /** Called when the sheet closes for any reason; `isAway` when the user has left the app. */
  onClose: (isAway: boolean) => void = () => {},
) {
  const id = newLayerId();
  let open = true;
  const draw = () =>
    putLayer(
      id,
      <Overlay {...look} visible={open} onDismiss={() => close()} onGone={() => dropLayer(id)}>
        {content(() => close())}
      </Overlay>,
      true,
    );
  const close = (isAway = false) => {
    if (!open) return;
    open = false;
    stopListening();
    draw();
    onClose(isAway);
  };
  const stopListening = appState.listen((state) => state === "background" && close(true));
  draw();
  return () => close();
}

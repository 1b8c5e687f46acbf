import type { ReactNode } from "react";
import { dropLayer, newLayerId, putLayer } from "./layers";
import { Overlay, type OverlayLook } from "./Overlay";

/** Shows something over the screens, from any code. Its content gets the function that closes it, and so does the caller. */
export function present(content: (close: () => void) => ReactNode, look?: OverlayLook) {
  const id = newLayerId();
  let open = true;
  const draw = () =>
    putLayer(
      id,
      <Overlay {...look} visible={open} onDismiss={close} onGone={() => dropLayer(id)}>
        {content(close)}
      </Overlay>,
    );
  const close = () => {
    if (!open) return;
    open = false;
    draw();
  };
  draw();
  return close;
}

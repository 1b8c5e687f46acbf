import { type ReactNode, useState } from "react";
import { Overlay, type OverlayLook } from "./Overlay";
import { OverScreens } from "./OverScreens";

type PopupProps = OverlayLook & { open: boolean; onDismiss: () => void; children: ReactNode };

/** Something over the screens while `open` is set. Its content lives until it has moved out of sight. */
export function Popup({ open, ...props }: PopupProps) {
  const [drawn, setDrawn] = useState(open);
  if (open && !drawn) setDrawn(true);
  if (!drawn) return null;
  return (
    <OverScreens>
      <Overlay {...props} visible={open} onGone={() => setDrawn(false)} />
    </OverScreens>
  );
}

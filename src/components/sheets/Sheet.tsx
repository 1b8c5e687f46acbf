import { type ReactNode, type Ref, useCallback, useImperativeHandle, useState } from "react";
import { useBlurScreen } from "../useBlurScreen";
import { useScreenFocused } from "../useScreenFocused";
import type { OverlayLook } from "./Overlay";
import { Popup } from "./Popup";

export interface SheetHandle {
  showModal(): void;
  closeModal(): void;
}

export type SheetProps = OverlayLook & {
  ref?: Ref<SheetHandle>;
  /** The user closed it: by a tap outside, a swipe, Back or Escape. Closing it by its handle reports nothing. */
  onDismiss?: () => void;
  /** It is gone when the user comes back to the app. */
  closesWithApp?: boolean;
  /** It is there again when the user comes back to its screen, as after the lock. For what must not go unread. */
  returnsWithScreen?: boolean;
  children: ReactNode;
};

/**
 * A sheet or dialog that its screen renders once and opens by its handle. Its content starts afresh at each opening: what
 * shall outlast a closing is kept by the component around it. It never stays open over another screen, the lock included:
 * one that is opened behind it waits there.
 */
export function Sheet({ ref, onDismiss, closesWithApp, returnsWithScreen, ...props }: SheetProps) {
  const [open, setOpen] = useState(false);
  const focused = useScreenFocused();
  const close = useCallback(() => setOpen(false), []);
  useImperativeHandle(ref, () => ({ showModal: () => setOpen(true), closeModal: close }), [close]);
  useBlurScreen({
    onBlurNavigation: returnsWithScreen ? undefined : close,
    onAppStateChange: closesWithApp ? close : undefined,
  });

  return (
    <Popup
      {...props}
      open={open && focused}
      onDismiss={() => {
        close();
        onDismiss?.();
      }}
    />
  );
}

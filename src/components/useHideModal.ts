import { useEffect } from "react";
import { ModalWrapper } from "./ModalWrapper";
import { hideSheet } from "./sheets/showSheet";
import { useScreenFocused } from "./useScreenFocused";

/** Closes the app's popup and the send sheet when the screen is left. */
export function useHideModal() {
  const focused = useScreenFocused();
  useEffect(() => {
    if (focused) return;
    ModalWrapper.hide();
    hideSheet("action-send-sheet");
  }, [focused]);
}

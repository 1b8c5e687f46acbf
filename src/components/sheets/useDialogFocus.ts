import type { RefObject } from "react";
import type { View } from "react-native";

/** Phones move the reader's focus by themselves: the dialog is marked as the only thing to read. */
export function useDialogFocus(_dialog: RefObject<View | null>, _onEscape: () => void) {}

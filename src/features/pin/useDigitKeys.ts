import type { RefObject } from "react";
import type { View } from "react-native";

/** Phones type on the pad itself. */
export function useDigitKeys(_pad: RefObject<View | null>, _onDigit: (digit: string) => void, _onErase: () => void) {}

import type { RefObject } from "react";
import type { View } from "react-native";

/** On phones, nothing inside of a view without pointer events is touched. */
export function useInert(_view: RefObject<View | null>, _isInert: boolean) {}

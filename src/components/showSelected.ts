import type { FocusEvent } from "react-native";

/** On phones `selectTextOnFocus` is enough. */
export const showSelected = (_event: FocusEvent, show: () => void) => show();

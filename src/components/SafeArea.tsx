import type { ViewProps } from "react-native";
import { type Edge, SafeAreaView } from "react-native-safe-area-context";

export type SafeAreaProps = ViewProps & { edges?: readonly Edge[] };

// The header above keeps clear of the status bar; a screen without one asks for the top edge itself.
const besideAndBelow: readonly Edge[] = ["left", "right", "bottom"];

/** A view that stays clear of notches and of the home bar. */
export const SafeArea = ({ edges = besideAndBelow, ...props }: SafeAreaProps) => (
  <SafeAreaView {...props} edges={edges} />
);

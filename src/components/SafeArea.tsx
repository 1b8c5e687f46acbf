import { useContext } from "react";
import type { ViewProps } from "react-native";
import { type Edge, SafeAreaView } from "react-native-safe-area-context";
import { AboveTabBar } from "./aboveTabBar";

export type SafeAreaProps = ViewProps & { edges?: readonly Edge[] };

// The header above keeps clear of the status bar; a screen without one asks for the top edge itself.
const besideAndBelow: readonly Edge[] = ["left", "right", "bottom"];

/** A view that stays clear of notches and of the home bar. */
export function SafeArea({ edges = besideAndBelow, ...props }: SafeAreaProps) {
  const isClearBelow = useContext(AboveTabBar);
  return <SafeAreaView {...props} edges={isClearBelow ? edges.filter((edge) => edge !== "bottom") : edges} />;
}

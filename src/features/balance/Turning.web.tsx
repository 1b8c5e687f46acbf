import type { ReactNode } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";
import { useMayMove } from "~/components/motion";

/**
 * Turns what it holds, once every four seconds, for as long as it is in sight. The browser does it alone: no script runs
 * for it.
 */
export const Turning = ({ children }: { children: ReactNode }) => (
  <View style={[styles.turning, !useMayMove() && styles.paused]}>{children}</View>
);

const endless = {
  animationDuration: "4s",
  animationIterationCount: "infinite",
  animationTimingFunction: "linear",
  animationKeyframes: { "0%": { transform: "rotate(0deg)" }, "100%": { transform: "rotate(360deg)" } },
} as ViewStyle;

const styles = StyleSheet.create({ turning: endless, paused: { animationPlayState: "paused" } as ViewStyle });

import type { ReactNode } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";

/** Turns what it holds, once every four seconds, without end. The browser does it alone: no script runs for it. */
export const Turning = ({ children }: { children: ReactNode }) => <View style={styles.turning}>{children}</View>;

const endless = {
  animationDuration: "4s",
  animationIterationCount: "infinite",
  animationTimingFunction: "linear",
  animationKeyframes: { "0%": { transform: "rotate(0deg)" }, "100%": { transform: "rotate(360deg)" } },
} as ViewStyle;

const styles = StyleSheet.create({ turning: endless });

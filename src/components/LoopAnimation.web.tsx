/*
 * Hands the whole repetition to CSS keyframes: React only sets the length of a round and, where
 * motion is not wanted, pauses it.
 */
import { StyleSheet, View, type ViewStyle } from "react-native";
import type { EndlessProps } from "./LoopAnimation";
import { useMayMove } from "./motion";

/** Repeats an animation while it is visible, in CSS alone. */
export const LoopAnimation = ({ way, duration, style, children }: EndlessProps) => (
  <View
    style={[style, styles[way], { animationDuration: `${duration}ms` } as ViewStyle, !useMayMove() && styles.rests]}
  >
    {children}
  </View>
);

const endless = { animationIterationCount: "infinite", animationTimingFunction: "linear" };
const turn = { "0%": { transform: "rotate(0deg)" }, "100%": { transform: "rotate(360deg)" } };
const fade = { "0%": { opacity: 1 }, "50%": { opacity: 0.5 }, "100%": { opacity: 1 } };

/**
 * The first two keys must match the values of `way`, which picks the style by name. `rests` comes
 * last in the style list and only pauses: the keyframes stay attached.
 */
const styles = StyleSheet.create({
  turns: { ...endless, animationKeyframes: turn } as ViewStyle,
  fades: { ...endless, animationKeyframes: fade } as ViewStyle,
  rests: { animationPlayState: "paused" } as ViewStyle,
});

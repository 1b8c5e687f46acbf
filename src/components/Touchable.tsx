import type { Ref } from "react";
import { Pressable, type PressableProps, type StyleProp, StyleSheet, type View, type ViewStyle } from "react-native";

type TouchableProps = Omit<
  PressableProps,
  "style" | "hitSlop" | "accessibilityRole" | "accessibilityLabel" | "accessibilityState"
> & {
  ref?: Ref<View>;
  /** A single word or symbol: the touch reaches further than it, and takes no room from what stands around. */
  small?: boolean;
  /** How much of it is left to see under the finger. */
  fade?: number;
  style?: StyleProp<ViewStyle>;
};

/**
 * Whatever can be pressed. Screen readers call it a button, unless `role` says what else it is, and read out its words;
 * one without words takes an `aria-label`.
 */
export const Touchable = ({ small, fade = 0.5, style, ...props }: TouchableProps) => (
  <Pressable
    role="button"
    {...props}
    style={({ pressed }) => [styles.finger, small && styles.small, style, pressed && { opacity: fade }]}
  />
);

type AroundTouchableProps = Omit<PressableProps, "style"> & { fade?: number; style?: StyleProp<ViewStyle> };

/** Lets a finger or mouse hit a control by what stands around it. Keys and screen readers find the control itself. */
export const AroundTouchable = ({ fade = 0.5, style, ...props }: AroundTouchableProps) => (
  <Pressable
    accessible={false}
    tabIndex={-1}
    {...props}
    style={({ pressed }) => [style, pressed && { opacity: fade }]}
  />
);

const styles = StyleSheet.create({
  finger: { minHeight: 44 },
  // Browsers know no `hitSlop`: the area itself is larger, and lies over its neighbours' margins.
  small: { minWidth: 44, padding: 12, margin: -12 },
});

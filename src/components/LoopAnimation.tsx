/*
 * Drives one animated value from 0 to 1 over and over, and reads it as a rotation or as an
 * opacity, whichever `way` asks for. Without leave to move nothing starts, and a running loop is
 * stopped.
 */
import { type ReactNode, useEffect, useMemo } from "react";
import { Animated, Easing, type StyleProp, type ViewStyle } from "react-native";
import { useMayMove } from "./motion";

export interface EndlessProps {
  /** Round and round, or paler and back. */
  way: "turns" | "fades";
  duration: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Repeats an animation while it is visible. */
export function LoopAnimation({ way, duration, style, children }: EndlessProps) {
  const mayMove = useMayMove();
  const part = useMemo(() => new Animated.Value(0), []);
  useEffect(() => {
    if (!mayMove) return;
    // Linear, so that one round runs into the next without a jerk. `isInteraction: false` keeps an
    // endless loop from holding up work that waits for interactions to end.
    const once = { toValue: 1, duration, easing: Easing.linear, useNativeDriver: true, isInteraction: false };
    const move = Animated.loop(Animated.timing(part, once));
    move.start();
    return () => move.stop();
  }, [part, duration, mayMove]);

  const rotate = part.interpolate({ inputRange: [0, 1], outputRange: ["0deg", "360deg"] });
  // Ends where it begins, so the restart does not show: at 0.25 the opacity is 0.75, at 0.5 it is
  // 0.5, at 1 it is whole again.
  const opacity = part.interpolate({ inputRange: [0, 0.5, 1], outputRange: [1, 0.5, 1] });
  return (
    <Animated.View style={[style, way === "turns" ? { transform: [{ rotate }] } : { opacity }]}>
      {children}
    </Animated.View>
  );
}

import { type ReactNode, useEffect, useMemo } from "react";
import { Animated, Easing } from "react-native";
import { useMayMove } from "~/components/motion";

/** Turns what it holds, once every four seconds, for as long as it is in sight. */
export function Turning({ children }: { children: ReactNode }) {
  const mayMove = useMayMove();
  const turn = useMemo(() => new Animated.Value(0), []);
  useEffect(() => {
    if (!mayMove) return;
    const once = { toValue: 1, duration: 4000, easing: Easing.linear, useNativeDriver: true, isInteraction: false };
    const move = Animated.loop(Animated.timing(turn, once));
    move.start();
    return () => move.stop();
  }, [turn, mayMove]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ["0deg", "360deg"] });
  return <Animated.View style={{ transform: [{ rotate }] }}>{children}</Animated.View>;
}

import { useEffect, useRef, useSyncExternalStore } from "react";
import { Animated, Platform } from "react-native";
import { reducedMotion } from "~/platform/reducedMotion";
import { useScreenFocused } from "./useScreenFocused";

/** Browsers have no native side that could run an animation. */
export const nativeDriver = Platform.OS !== "web";

type Way = Pick<Animated.TimingAnimationConfig, "duration" | "easing"> & { toValue: number };

/** Moves a value to another one, or puts it there at once for people who want no motion. */
export const glide = (value: Animated.Value, { duration, ...way }: Way) =>
  Animated.timing(value, {
    ...way,
    duration: reducedMotion.isWanted() ? 0 : duration,
    useNativeDriver: nativeDriver,
  });

/** A value that follows `toValue`. It begins there: what has just come has nowhere to move from, and draws only once. */
export function useGlide(toValue: number, duration?: number, easing?: Way["easing"]) {
  const value = useRef(new Animated.Value(toValue)).current;
  const arrivedAt = useRef<number | undefined>(toValue);
  useEffect(() => {
    if (arrivedAt.current === toValue) return;
    arrivedAt.current = undefined;
    const move = glide(value, { toValue, duration, easing });
    move.start(({ finished }) => {
      if (finished) arrivedAt.current = toValue;
    });
    return () => move.stop();
  }, [value, toValue, duration, easing]);
  return value;
}

export const useReducedMotion = () =>
  useSyncExternalStore(reducedMotion.listen, reducedMotion.isWanted, reducedMotion.isWanted);

/** Whether a repeating animation may run: it is visible, and the user has not asked for reduced motion. */
export function useMayMove() {
  const isSeen = useScreenFocused();
  return !useReducedMotion() && isSeen;
}

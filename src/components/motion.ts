import { useSyncExternalStore } from "react";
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

export const useReducedMotion = () =>
  useSyncExternalStore(reducedMotion.listen, reducedMotion.isWanted, reducedMotion.isWanted);

/** Whether something that moves for ever may move now: somebody sees it, and nobody has asked for stillness. */
export function useMayMove() {
  const isSeen = useScreenFocused();
  return !useReducedMotion() && isSeen;
}

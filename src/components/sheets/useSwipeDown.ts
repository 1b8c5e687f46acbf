/*
 * Moves a value along with a finger that pulls down, and on release either closes or springs back
 * to 0.
 */
import { useEffect, useMemo, useRef } from "react";
import { Animated, PanResponder } from "react-native";
import { nativeDriver } from "../motion";

const far = 80;
const fast = 0.5;

/** Lets a finger pull something down; far or fast enough, and it closes. */
export function useSwipeDown(onClose: () => void) {
  const pulled = useMemo(() => new Animated.Value(0), []);
  // The responder is built once, so it reads the newest `onClose` through this ref.
  const close = useRef(onClose);
  useEffect(() => {
    close.current = onClose;
  });

  const { panHandlers } = useMemo(() => {
    const back = () => Animated.spring(pulled, { toValue: 0, bounciness: 0, useNativeDriver: nativeDriver }).start();
    return PanResponder.create({
      // Claims clearly downward moves: 20 down and 5 aside qualifies, 20 down and 12 aside does
      // not, as 20 is less than 24.
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > 8 && dy > 2 * Math.abs(dx),
      onPanResponderMove: (_, { dy }) => pulled.setValue(Math.max(0, dy)),
      // A slow pull of 90 closes, and so does a flick of 30 at speed 0.6; 30 at 0.2 springs back.
      onPanResponderRelease: (_, { dy, vy }) => (dy > far || vy > fast ? close.current() : back()),
      onPanResponderTerminate: back,
    });
  }, [pulled]);

  return { pulled, panHandlers };
}

import { useEffect, useRef } from "react";
import { Animated, Easing } from "react-native";
import Svg, { Circle } from "react-native-svg";
import { useMayMove } from "./motion";
import { useColors } from "./useColors";

const SIZE = 32;
export const CIRCLE_LENGTH = 64;
const circle = { cx: SIZE / 2, cy: SIZE / 2, r: CIRCLE_LENGTH / (2 * Math.PI), strokeWidth: 2, fill: "none" };
const Arc = Animated.createAnimatedComponent(Circle);

/** Fills in `duration` milliseconds, again and again; when it does not run, it is full. */
export function CircleTimer({ run, duration }: { run: boolean; duration: number }) {
  const { text, blackGray } = useColors();
  const mayMove = useMayMove();
  const left = useRef(new Animated.Value(0)).current;

  useEffect(() => {
    if (!run || !mayMove) return left.setValue(0);
    left.setValue(CIRCLE_LENGTH);
    // The drawing is no plain view: it cannot be moved past the script.
    const way = { toValue: 0, duration, easing: Easing.linear, useNativeDriver: false };
    const turning = Animated.loop(Animated.timing(left, way));
    turning.start();
    return () => turning.stop();
  }, [run, duration, mayMove, left]);

  return (
    <Svg width={SIZE} height={SIZE} aria-hidden>
      <Circle {...circle} stroke={text} />
      <Arc
        {...circle}
        stroke={blackGray}
        strokeLinecap="round"
        strokeDasharray={CIRCLE_LENGTH}
        strokeDashoffset={left}
        rotation={-90}
        origin={[circle.cx, circle.cy]}
      />
    </Svg>
  );
}

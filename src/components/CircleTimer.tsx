import { useEffect, useState } from "react";
import Svg, { Circle } from "react-native-svg";
import { useColors } from "./useColors";
import { useScreenFocused } from "./useScreenFocused";

const SIZE = 32;
const CIRCLE_LENGTH = 64;
const circle = { cx: SIZE / 2, cy: SIZE / 2, r: CIRCLE_LENGTH / (2 * Math.PI), strokeWidth: 2, fill: "none" };
const fromTop = `rotate(-90 ${circle.cx} ${circle.cy})`;

/**
 * Fills in `duration` milliseconds, again and again; when it does not run, it is full. It moves like a second hand: a picture
 * for each frame would keep a phone busy for as long as the screen is open.
 */
export function CircleTimer({ run, duration }: { run: boolean; duration: number }) {
  const { text, blackGray } = useColors();
  const isSeen = useScreenFocused();
  const [progress, setProgress] = useState(0);

  useEffect(() => {
    if (!run || !isSeen) return;
    const start = Date.now();
    const move = () => setProgress(((Date.now() - start) % duration) / duration);
    move();
    const ticking = setInterval(move, 1000);
    return () => clearInterval(ticking);
  }, [run, duration, isSeen]);

  return (
    <Svg width={SIZE} height={SIZE} aria-hidden>
      <Circle {...circle} stroke={text} />
      <Circle
        {...circle}
        stroke={blackGray}
        strokeLinecap="round"
        strokeDasharray={CIRCLE_LENGTH}
        strokeDashoffset={run ? CIRCLE_LENGTH * (1 - progress) : 0}
        transform={fromTop}
      />
    </Svg>
  );
}

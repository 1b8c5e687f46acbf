import { useMemo, useState } from "react";
import { View } from "react-native";
import Svg, { Line, Path } from "react-native-svg";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

type LineChartProps = {
  values: number[];
  height: number;
  /** What stands at the highest and at the lowest value. */
  label: (value: number) => string;
  /** What a screen reader says instead of the picture. */
  description: string;
};

const LINE = "rgba(63, 105, 255, 1)";
const PILL = "rgba(207, 217, 253, 1)";
/** Room for the labels above the highest and below the lowest point. */
const MARGIN = 26;

/** A soft line through all points: each bend lies halfway to the next one. */
function pathThrough(points: { x: number; y: number }[]) {
  const [start, ...rest] = points;
  if (!start) return "";
  let { x, y } = start;
  let path = `M${x} ${y}`;
  for (const next of rest) {
    const middle = (x + next.x) / 2;
    path += `C${middle} ${y} ${middle} ${next.y} ${next.x} ${next.y}`;
    ({ x, y } = next);
  }
  return path;
}

/** One line, as wide as there is room, with its highest and its lowest value named. */
export function LineChart({ values, height, label, description }: LineChartProps) {
  const colors = useColors();
  const [width, setWidth] = useState(0);

  const { path, marks } = useMemo(() => {
    const [min, max] = [Math.min(...values), Math.max(...values)];
    const inner = height - 2 * MARGIN;
    const points = values.map((value, at) => ({
      x: (at / Math.max(1, values.length - 1)) * width,
      y: MARGIN + (max === min ? 0.5 : (max - value) / (max - min)) * inner,
    }));
    // Of equal ones the first is named: one label says it all.
    const ends = max === min ? [max] : [max, min];
    const found = ends.map((value) => ({ value, isTop: value === max, ...points[values.indexOf(value)] }));
    return { path: pathThrough(points), marks: found };
  }, [values, width, height]);

  return (
    <View
      role="img"
      aria-label={description}
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && (
        <>
          <Svg width={width} height={height}>
            {[0, 1, 2, 3].map((part) => {
              const y = MARGIN + (part / 3) * (height - 2 * MARGIN);
              return <Line key={part} x1={0} x2={width} y1={y} y2={y} stroke={colors.seperator} strokeWidth={1} />;
            })}
            <Path d={path} stroke={LINE} strokeWidth={2} fill="none" />
          </Svg>
          {marks.map(({ value, isTop, x = 0, y = 0 }) => (
            <View
              key={String(isTop)}
              style={[
                styles.mark,
                { top: isTop ? y - 25 : y + 6 },
                // The label grows away from the nearer edge.
                x > width / 2 ? { right: Math.max(0, width - x - 40) } : { left: Math.max(0, x - 40) },
              ]}
            >
              <TextVYN fontSize={11} lineHeight={15} color="#2447C9">
                {label(value)}
              </TextVYN>
            </View>
          ))}
        </>
      )}
    </View>
  );
}

const styles = createStyles({
  mark: { position: "absolute", borderRadius: 16, paddingHorizontal: 8, paddingVertical: 2, backgroundColor: PILL },
});

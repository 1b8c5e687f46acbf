import { Platform, View, type ViewProps } from "react-native";

type GradientProps = ViewProps & {
  colors: readonly string[];
  /** Where each colour stands, from 0 to 1. */
  stops: readonly number[];
  /** Clockwise from straight up, about the centre. */
  angle: number;
  /** Parts of the width and of the height. */
  center?: readonly [x: number, y: number];
};

const property = Platform.OS === "web" ? "backgroundImage" : "experimental_backgroundImage";

/** The gradient in the style sheets' own words, which phones understand as well. */
function gradientText({ colors, stops, angle, center = [0.5, 0.5] }: Omit<GradientProps, keyof ViewProps>) {
  const turn = (angle * Math.PI) / 180;
  // Style sheets know no centre but the box's own, so the stops move instead. Cards are about twice as wide as high.
  const across = 2 * Math.sin(turn);
  const down = -Math.cos(turn);
  const shift = ((center[0] - 0.5) * across + (center[1] - 0.5) * down) / (Math.abs(across) + Math.abs(down));
  const places = colors.map((color, i) => `${color} ${(((stops[i] ?? 1) + shift) * 100).toFixed(1)}%`);
  return `linear-gradient(${angle}deg, ${places.join(", ")})`;
}

/** A box filled with a colour gradient. */
export const Gradient = ({ colors, stops, angle, center, style, ...props }: GradientProps) => (
  <View {...props} style={[{ [property]: gradientText({ colors, stops, angle, center }) }, style]} />
);

import { Text, type TextProps } from "react-native";
import { scaled } from "../styles";

export type GlyphProps = Pick<TextProps, "style" | "onPress" | "role" | "aria-label" | "testID"> & {
  size?: number;
  color?: string;
};

/** One character of the app's icon font. */
export const Glyph = ({ code, size = 24, color, style, ...props }: GlyphProps & { code: number | undefined }) => (
  <Text
    {...props}
    // What cannot be pressed is decoration: a screen reader would spell out a character that means nothing.
    aria-hidden={!props.onPress}
    allowFontScaling={false}
    selectable={false}
    style={[scaled({ fontFamily: "icomoon", fontSize: size, lineHeight: size, color }), style]}
  >
    {code ? String.fromCodePoint(code) : " "}
  </Text>
);

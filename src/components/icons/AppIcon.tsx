import { Text, type TextProps } from "react-native";
import { scaled } from "../styles";
import { AppIconGlyphs } from "./glyphs";

export type AppIconProps = Pick<
  TextProps,
  "style" | "onPress" | "accessibilityRole" | "accessibilityLabel" | "testID"
> & {
  name: string;
  size?: number;
  color?: string;
};

const glyphs = new Map(AppIconGlyphs.icons.map(({ properties }) => [properties.name, properties]));

/** One glyph of the app's own font. A name that the font lacks leaves its room empty. */
export function AppIcon({ name, size = 24, color, style, ...props }: AppIconProps) {
  const glyph = glyphs.get(name);
  const look = scaled({ fontFamily: "icomoon", fontSize: size, lineHeight: size, color });
  return (
    // A glyph that does nothing is decoration: a screen reader would spell out a private character.
    <Text {...props} aria-hidden={!props.onPress} allowFontScaling={false} selectable={false} style={[look, style]}>
      {glyph ? String.fromCodePoint(glyph.code) : " "}
    </Text>
  );
}

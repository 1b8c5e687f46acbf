import type { ReactNode, Ref } from "react";
import { Text, type TextProps, type TextStyle } from "react-native";
import { type LayoutProps, splitLayout } from "./layoutProps";
import { type TextRole, textStyleOf } from "./typeScale";
import { useColors } from "./useColors";

export type TextVYNProps = TextProps &
  TextRole &
  Omit<LayoutProps, "opacity"> & {
    ref?: Ref<Text>;
    children?: ReactNode;
    color?: string;
    /** Tones; an explicit colour wins over them. */
    sub?: boolean;
    danger?: boolean;
    success?: boolean;
    accented?: boolean;
    underline?: boolean;
    textAlign?: TextStyle["textAlign"];
    textTransform?: TextStyle["textTransform"];
  };

/** Every word of the app. Inside another one it is a run of the same paragraph. */
export function TextVYN({
  typo,
  heading,
  large,
  medium,
  small,
  bold,
  semiBold,
  fontWeight,
  fontSize,
  lineHeight,
  color,
  sub,
  danger,
  success,
  accented,
  underline,
  textAlign,
  textTransform,
  style,
  ...props
}: TextVYNProps) {
  const colors = useColors();
  const tone = danger ? "sematicRed" : success ? "success" : accented ? "primary" : sub ? "textSub" : "text";
  const rules: TextStyle = {
    ...textStyleOf({ typo, heading, large, medium, small, bold, semiBold, fontWeight, fontSize, lineHeight }),
    color: color || colors[tone],
  };
  if (underline) rules.textDecorationLine = "underline";
  if (textAlign) rules.textAlign = textAlign;
  if (textTransform) rules.textTransform = textTransform;

  const { rest, layout } = splitLayout(props, rules);
  return <Text {...rest} style={[layout, style]} />;
}

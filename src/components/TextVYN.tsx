import type { ReactNode, Ref } from "react";
import { Platform, StyleSheet, Text, type TextProps, type TextStyle } from "react-native";
import { dangerInk, quietInk, successInk, warningInk } from "./colors";
import { type LayoutProps, splitLayout } from "./layoutProps";
import { type TextRole, textStyleOf } from "./typography";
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
    warning?: boolean;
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
  warning,
  accented,
  underline,
  textAlign,
  textTransform,
  style,
  ...props
}: TextVYNProps) {
  const colors = useColors();
  const tone = danger
    ? dangerInk(colors)
    : success
      ? successInk(colors)
      : warning
        ? warningInk(colors)
        : accented
          ? colors.primary
          : sub
            ? quietInk(colors)
            : colors.text;
  const rules: TextStyle = {
    ...textStyleOf({ typo, heading, large, medium, small, bold, semiBold, fontWeight, fontSize, lineHeight }),
    color: color || tone,
    // Browsers keep it as wide as its longest word, over what stands beside it. Phones break the word.
    minWidth: 0,
  };
  if (underline) rules.textDecorationLine = "underline";
  if (textAlign) rules.textAlign = textAlign;
  if (textAlign === "center") {
    // Lines about as long as one another: a last word on its own looks lost in the middle.
    Object.assign(rules, Platform.OS === "web" && { textWrap: "balance" });
    Object.assign(props, { textBreakStrategy: "balanced", lineBreakStrategyIOS: "push-out" });
  }
  if (textTransform) rules.textTransform = textTransform;

  const { rest, layout } = splitLayout(props, rules);
  const { onPress } = rest;
  // Browsers press a button by the keyboard themselves, but a link only if it has an address.
  if (Platform.OS === "web" && onPress && rest.role === "link")
    Object.assign(rest, { onKeyDown: (event: KeyboardEvent) => event.key === "Enter" && onPress(event as never) });
  if (Platform.OS === "web" && rest.ellipsizeMode === "middle" && typeof rest.children === "string") {
    return (
      <Text {...rest} style={[layout, styles.inTwo, style]}>
        {cutInMiddle(rest.children)}
      </Text>
    );
  }
  if (Platform.OS === "web" && rest.ellipsizeMode === "head") {
    const { children, numberOfLines, ...frame } = rest;
    return (
      <Text {...frame} style={[layout, styles.toItsEnd, style]}>
        <Text style={styles.end}>{children}</Text>
      </Text>
    );
  }
  return <Text {...rest} style={[layout, style]} />;
}

/** Browsers cut a text at its end only. So the end of its last word gets a box of its own that is never cut. */
function cutInMiddle(text: string) {
  const end = Math.max(text.lastIndexOf(" "), text.length - Math.min(8, text.length >> 1));
  return (
    <>
      <Text numberOfLines={1} style={styles.start}>
        {text.slice(0, end)}
      </Text>
      <Text style={styles.end}>{text.slice(end)}</Text>
    </>
  );
}

const spaces = { whiteSpace: "pre" } as TextStyle;
// A short text keeps to the side where it begins.
const asWide = { width: "fit-content", maxWidth: "100%" } as unknown as TextStyle;
const styles = StyleSheet.create({
  inTwo: { display: "flex", flexDirection: "row" },
  toItsEnd: { display: "flex", flexDirection: "row", justifyContent: "flex-end", overflow: "hidden", ...asWide },
  start: { flexShrink: 1, ...spaces },
  end: { flexShrink: 0, ...spaces },
});

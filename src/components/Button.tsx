import { memo, type ReactNode } from "react";
import { ActivityIndicator, type StyleProp, Text, View, type ViewStyle } from "react-native";
import { quietInk, type ThemeColors } from "./colors";
import { AppIcon } from "./icons/AppIcon";
import { createStyles } from "./styles";
import { Touchable } from "./Touchable";
import { faceStyle } from "./typography";
import { useColors } from "./useColors";

export interface ButtonProps {
  children?: ReactNode;
  onClick?: () => void;
  primary?: boolean;
  second?: boolean;
  third?: boolean;
  outline?: boolean;
  transparent?: boolean;
  disabled?: boolean;
  /** Takes no press for a moment that nobody needs to see. */
  resting?: boolean;
  /** The whole row, or nearly half of it. */
  block?: boolean;
  half?: boolean;
  /** With an icon: a round button that holds nothing else. Give it an `aria-label`. */
  rounded?: boolean;
  small?: boolean;
  large?: boolean;
  icon?: string;
  loading?: boolean;
  normal?: boolean;
  semibold?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  "aria-label"?: string;
}

function fillOf({ transparent, disabled, primary, second, outline }: ButtonProps, colors: ThemeColors) {
  if (transparent) return undefined;
  if (disabled) return colors.buttonDisabled;
  if (primary) return colors.primary;
  if (second) return colors.secondBackgroundButton;
  return outline ? colors.buttonDisabled : undefined;
}

function labelColorOf({ transparent, disabled, outline, primary }: ButtonProps, colors: ThemeColors) {
  if (disabled) return quietInk(colors);
  // The ink alone tells a live outline button from a switched off one: they share their fill.
  if (outline) return colors.text;
  if (transparent) return colors.primary;
  // White on the dark themes' orange could hardly be read.
  return primary ? colors.textInBlock : colors.textButton;
}

/** The app's push button. Loading alone does not block presses: give disabled with it. */
export const Button = memo(function Button(props: ButtonProps) {
  const { children, onClick, disabled, block, half, small, large, icon, loading, normal, semibold, style } = props;
  const colors = useColors();
  const round = Boolean(props.rounded && icon);
  // Icon and spinner share the label's colour, so that they stay visible on every fill.
  const ink = labelColorOf(props, colors);

  return (
    <Touchable
      aria-label={props["aria-label"]}
      aria-busy={loading}
      testID={props.testID}
      disabled={disabled || props.resting}
      fade={0.3}
      onPress={() => onClick?.()}
      style={[
        styles.frame,
        small && styles.small,
        large && styles.large,
        round && styles.round,
        block ? styles.block : half ? styles.half : undefined,
        props.third && [styles.bordered, { borderColor: colors.primary }],
        { backgroundColor: fillOf(props, colors) },
        style,
      ]}
    >
      {icon ? (
        <View style={round ? undefined : styles.slot}>
          <AppIcon name={icon} size={18} color={ink} />
        </View>
      ) : undefined}
      {children !== undefined && (
        <Text
          allowFontScaling={false}
          style={[
            styles.label,
            icon ? (block ? styles.besideIconInBlock : styles.besideIcon) : undefined,
            faceStyle(normal ? "regular" : semibold ? "semiBold" : "bold"),
            { color: ink },
          ]}
        >
          {children}
        </Text>
      )}
      {loading && (
        <View style={styles.slot}>
          <ActivityIndicator size="small" color={ink} />
        </View>
      )}
    </Touchable>
  );
});

const styles = createStyles({
  frame: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 80,
    minHeight: 44,
    paddingVertical: 16,
    paddingHorizontal: 24,
  },
  small: { paddingVertical: 8 },
  large: { paddingHorizontal: 42 },
  block: { width: "100%" },
  half: { width: "48%" },
  round: { width: 56, height: 56, paddingVertical: 0, paddingHorizontal: 0 },
  bordered: { borderWidth: 1 },
  slot: { width: 24, marginHorizontal: 4, alignItems: "center" },
  label: { fontSize: 16, lineHeight: 24, letterSpacing: 1, textAlign: "center", flexShrink: 1, userSelect: "none" },
  besideIcon: { fontSize: 14, lineHeight: 20 },
  besideIconInBlock: { lineHeight: 20 },
});

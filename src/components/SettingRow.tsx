import type { ReactNode } from "react";
import { View } from "react-native";
import { cutOf } from "~/core/nameRules";
import { AppIcon } from "./icons/AppIcon";
import { SwitchMark } from "./SwitchMark";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { Touchable } from "./Touchable";
import { useColors } from "./useColors";

interface SettingRowProps {
  label: string;
  /** A glyph in front. */
  icon?: string;
  caption?: string;
  /** What is chosen now. */
  value?: string;
  /** A warning sign in this colour, before what stands at the end. */
  mark?: string;
  /** The row itself warns: its edge and its glyph are in this colour. */
  alarm?: string;
  /** In place of the chevron that a row to tap has at its end; `null` leaves the place empty. */
  right?: ReactNode;
  onPress?: () => void;
  /** For one of several choices: whether it is the chosen one. */
  selected?: boolean;
  /** For what is on or off: a press anywhere on the row turns it. */
  isOn?: boolean;
}

/** A line of a settings list: a switch, a choice, or the way to another screen. */
export function SettingRow({
  label,
  icon,
  caption,
  value,
  mark,
  alarm,
  onPress,
  selected,
  isOn,
  ...row
}: SettingRowProps) {
  const colors = useColors();
  const isSwitch = isOn !== undefined;
  const right = isSwitch ? <SwitchMark isOn={isOn} /> : row.right;
  const content = (
    <>
      {icon && <AppIcon name={icon} size={24} color={alarm ?? colors.text} />}
      <View style={[styles.words, value ? styles.whole : undefined]}>
        <TextVYN typo="body" large>
          {label}
        </TextVYN>
        {caption ? (
          <TextVYN typo="body" small sub>
            {caption}
          </TextVYN>
        ) : undefined}
      </View>
      {value ? (
        <TextVYN typo="body" sub numberOfLines={1} ellipsizeMode={cutOf(value)} flexShrink={1} marginLeft="auto">
          {value}
        </TextVYN>
      ) : undefined}
      {mark && <AppIcon name="error-round" size={20} color={mark} />}
      {right === undefined && onPress ? <AppIcon name="chevron_right-round" size={24} color={colors.gray4} /> : right}
    </>
  );
  const look = [
    styles.row,
    { backgroundColor: colors.setting_item_color },
    alarm !== undefined && { borderWidth: 1, borderColor: alarm },
  ];

  if (!onPress) return <View style={look}>{content}</View>;
  return (
    <Touchable
      role={isSwitch ? "switch" : selected === undefined ? "button" : "radio"}
      aria-checked={isOn ?? selected}
      onPress={onPress}
      style={look}
    >
      {content}
    </Touchable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 56,
    borderRadius: 16,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  words: { flexGrow: 1, flexShrink: 1 },
  // A long value is cut rather than the word that says what it is.
  whole: { flexShrink: 0, maxWidth: "70%" },
});

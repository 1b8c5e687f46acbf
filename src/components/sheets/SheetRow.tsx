import { Pressable } from "react-native";
import { AppIcon } from "../icons/AppIcon";
import { createStyles } from "../styles";
import { TextVYN } from "../TextVYN";
import { useColors } from "../useColors";

type SheetRowProps = { label: string; icon?: string; danger?: boolean; onPress: () => void };

/** One choice of an action sheet. */
export function SheetRow({ label, icon, danger, onPress }: SheetRowProps) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && { backgroundColor: colors.setting_item_color }]}
    >
      {icon && <AppIcon name={icon} size={20} color={colors.text} />}
      <TextVYN typo="body" large danger={danger} paddingHorizontal={12}>
        {label}
      </TextVYN>
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    minHeight: 48,
    paddingHorizontal: 8,
    paddingVertical: 12,
    borderRadius: 12,
  },
});

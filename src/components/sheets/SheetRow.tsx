/*
 * Draws one pressable line of an action sheet and hands the press straight to the caller, who is
 * the one to close the sheet.
 */
import { AppIcon } from "../icons/AppIcon";
import { createStyles } from "../styles";
import { TextVYN } from "../TextVYN";
import { Touchable } from "../Touchable";
import { useColors } from "../useColors";

/**
 * `danger` reaches the label alone: an icon keeps the plain text colour. Without `icon`, the label
 * moves to the start of the row.
 */
type SheetRowProps = { label: string; icon?: string; danger?: boolean; onPress: () => void };

/** One choice of an action sheet. */
export function SheetRow({ label, icon, danger, onPress }: SheetRowProps) {
  const colors = useColors();
  return (
    <Touchable onPress={onPress} style={styles.row}>
      {icon && <AppIcon name={icon} size={20} color={colors.text} />}
      <TextVYN typo="body" large danger={danger} paddingHorizontal={12}>
        {label}
      </TextVYN>
    </Touchable>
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

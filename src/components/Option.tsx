/*
 * Draws a ring, and a disc within it once selected; it keeps no state and takes no press.
 */
import { View } from "react-native";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";

type OptionProps = { selected: boolean; size?: number; colorOption?: string };

/** The round mark of a choice. The row around it takes the press and tells screen readers. */
export function Option({ selected, size = 20, colorOption }: OptionProps) {
  const colors = useColors();
  // The caller's colour counts only for a selected mark; an idle ring keeps the theme's inactive
  // colour.
  const ring = selected ? (colorOption ?? colors.colorBorderActiveButton) : colors.colorBorderInactiveButton;
  // Leaves a gap between ring and disc: at size 20 the border takes 1 on each side and the disc
  // 14, so 2 stay free all round. The size has to be above 6.
  const disc = size - 6;
  return (
    <View
      style={[
        styles.ring,
        { width: size, height: size, borderRadius: size / 2, borderColor: ring },
        !selected && styles.idle,
      ]}
    >
      {selected && (
        <View
          style={{
            width: disc,
            height: disc,
            borderRadius: disc / 2,
            backgroundColor: colorOption ?? colors.primary,
          }}
        />
      )}
    </View>
  );
}

const styles = createStyles({
  ring: { borderWidth: 1, alignItems: "center", justifyContent: "center" },
  idle: { opacity: 0.54 },
});

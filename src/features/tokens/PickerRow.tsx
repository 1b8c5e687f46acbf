import type { ReactNode } from "react";
import { Pressable, View } from "react-native";
import { SwitchMark } from "~/components/SwitchMark";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { ChainBadge } from "~/features/tokens/ChainBadge";

type PickerRowProps = {
  logo: ReactNode;
  symbol: string;
  name: string;
  chain?: { chainId: number; protocol?: string };
  /** For rows that turn an asset on and off. */
  isOn?: boolean;
  /** What stands at the end of the row. */
  children?: ReactNode;
  onPress: () => void;
};

/** An asset to choose. */
export function PickerRow({ logo, symbol, name, chain, isOn, children, onPress }: PickerRowProps) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole={isOn === undefined ? "button" : "switch"}
      accessibilityState={{ checked: isOn }}
      aria-checked={isOn}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderColor: colors.seperator },
        pressed && { backgroundColor: colors.setting_item_color },
      ]}
    >
      {logo}
      <View style={styles.words}>
        <View style={styles.symbol}>
          <TextVYN typo="body" large bold numberOfLines={1} flexShrink={1}>
            {symbol.toUpperCase()}
          </TextVYN>
          {chain && <ChainBadge chain={chain} />}
        </View>
        <TextVYN typo="body" small sub numberOfLines={1}>
          {name}
        </TextVYN>
      </View>
      {isOn !== undefined && <SwitchMark isOn={isOn} />}
      {children}
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 64,
    marginHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: 1,
  },
  words: { flex: 1 },
  symbol: { flexDirection: "row", alignItems: "center", gap: 8 },
});

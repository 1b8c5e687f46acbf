import type { ReactNode } from "react";
import { View } from "react-native";
import { COLUMN, createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { Touchable } from "./Touchable";
import { useColors } from "./useColors";

type TabsProps<Key extends string> = {
  tabs: readonly { key: Key; label: string /** Beside the label: a warning, as a rule. */; mark?: ReactNode }[];
  active: Key;
  onChange: (key: Key) => void;
};

/** The parts of one screen, of which one shows. They share its width. */
export function Tabs<Key extends string>({ tabs, active, onChange }: TabsProps<Key>) {
  const { primary, seperator } = useColors();
  return (
    <View role="tablist" style={styles.row}>
      {tabs.map(({ key, label, mark }) => {
        const isActive = key === active;
        return (
          <Touchable
            key={key}
            role="tab"
            aria-selected={isActive}
            onPress={() => onChange(key)}
            style={[styles.tab, { borderColor: isActive ? primary : seperator }]}
          >
            <TextVYN semiBold sub={!isActive} numberOfLines={1} flexShrink={1}>
              {label}
            </TextVYN>
            {mark}
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = createStyles({
  row: { ...COLUMN, flexDirection: "row", paddingHorizontal: 16 },
  // A longer label may have more of the width.
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 8,
    borderBottomWidth: 2,
  },
});

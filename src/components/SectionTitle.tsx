import { Pressable, View } from "react-native";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";

type SectionTitleProps = {
  children: string;
  /** What can be done with all of the section. */
  action?: { label: string; danger?: boolean; onPress: () => void };
};

/** Heads a part of a screen. */
export const SectionTitle = ({ children, action }: SectionTitleProps) => (
  <View style={styles.row}>
    <TextVYN typo="title" medium flexShrink={1} role="heading">
      {children}
    </TextVYN>
    {action && (
      <Pressable role="button" hitSlop={12} onPress={action.onPress} style={({ pressed }) => pressed && styles.pressed}>
        <TextVYN semiBold accented danger={action.danger}>
          {action.label}
        </TextVYN>
      </Pressable>
    )}
  </View>
);

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    gap: 16,
    paddingTop: 24,
    paddingBottom: 8,
  },
  pressed: { opacity: 0.5 },
});

/*
 * Sets a heading and, if there is one, a pressable action at opposite ends of a row.
 */
import { View } from "react-native";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { Touchable } from "./Touchable";

/**
 * The title is plain text, since it goes straight into a text element. `danger` is only handed on
 * to the label's text; the press works the same.
 */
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
      <Touchable small onPress={action.onPress}>
        <TextVYN semiBold accented danger={action.danger}>
          {action.label}
        </TextVYN>
      </Touchable>
    )}
  </View>
);

/**
 * The title may shrink, so a long one wraps instead of pushing the action out.
 */
const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    gap: 16,
    paddingTop: 24,
    paddingBottom: 8,
  },
});

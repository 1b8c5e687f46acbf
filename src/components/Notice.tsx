import { View } from "react-native";
import { warningInk } from "./colors";
import { AppIcon } from "./icons/AppIcon";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

/** A word about what stands below it: that it may be old, or not all. */
export const Notice = ({ children }: { children: string }) => (
  <View style={styles.row}>
    <AppIcon name="error_outline-round" size={14} color={warningInk(useColors())} />
    <TextVYN typo="caption" sub flexShrink={1}>
      {children}
    </TextVYN>
  </View>
);

const styles = createStyles({ row: { flexDirection: "row", alignItems: "center", gap: 6, paddingBottom: 4 } });

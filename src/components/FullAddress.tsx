import type { ReactNode } from "react";
import { View } from "react-native";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";

type FullAddressProps = {
  /** Whose it is. */
  label: string;
  children: string;
  bold?: boolean;
  /** What can be done with it. */
  right?: ReactNode;
};

/** The whole address, so that it can be compared. */
export const FullAddress = ({ label, children, bold, right }: FullAddressProps) => (
  <View style={styles.block}>
    <TextVYN sub>{label}</TextVYN>
    <View style={styles.line}>
      {/* Two lines are easier to compare than one and a lonely letter. */}
      <TextVYN semiBold={bold} maxWidth={bold ? 260 : 240} flexShrink={1}>
        {children}
      </TextVYN>
      {right}
    </View>
  </View>
);

const styles = createStyles({
  block: { gap: 2 },
  line: { flexDirection: "row", alignItems: "center", justifyContent: "space-between", gap: 16 },
});

import type { ReactNode } from "react";
import { View } from "react-native";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

type DetailRowProps = {
  label: string;
  /** A text, or something in its place. */
  children: ReactNode;
  /** For what one need not read. */
  quiet?: boolean;
  /** Sets it off from the next row. */
  line?: boolean;
};

/** A fact beside its name. A long one gets a line of its own. */
export function DetailRow({ label, children, quiet, line }: DetailRowProps) {
  const { seperator } = useColors();
  const typo = quiet ? "caption" : "body";
  return (
    <View style={[styles.row, line && [styles.line, { borderColor: seperator }]]}>
      <TextVYN typo={typo} sub>
        {label}
      </TextVYN>
      {typeof children === "string" ? (
        <TextVYN typo={typo} sub={quiet} flexGrow={1} flexShrink={1} textAlign="right">
          {children}
        </TextVYN>
      ) : (
        children
      )}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: "row", flexWrap: "wrap", justifyContent: "space-between", columnGap: 16 },
  line: { paddingVertical: 12, borderBottomWidth: 1 },
});

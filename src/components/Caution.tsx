import { View } from "react-native";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

/** A warning to read before going on. Pale yellow in every theme. */
export function Caution({ children }: { children: string }) {
  const colors = useColors();
  return (
    <View style={[styles.box, { backgroundColor: colors.semanticLightYellow }]}>
      <View style={[styles.badge, { backgroundColor: colors.semanticYellow }]}>
        <TextVYN bold color={colors.textBlack}>
          !
        </TextVYN>
      </View>
      <View style={styles.words}>
        <TextVYN typo="body" small color={colors.textBlack}>
          {/* Browsers show the blank at the beginning of a line. */}
          {children.replaceAll("\n ", "\n")}
        </TextVYN>
      </View>
    </View>
  );
}

const styles = createStyles({
  box: { flexDirection: "row", alignItems: "center", gap: 12, padding: 12, borderRadius: 16 },
  // Or a long address would reach over the edge.
  words: { flex: 1, minWidth: 0 },
  badge: { width: 28, height: 28, borderRadius: 14, alignItems: "center", justifyContent: "center" },
});

import { View } from "react-native";
import { createStyles } from "./styles";
import { useColors } from "./useColors";

/** How much of a page has arrived, from 0 to 1. Nothing once it is there. */
export function ProgressLine({ progress }: { progress: number }) {
  const colors = useColors();
  const isLoading = progress > 0 && progress < 1;
  return (
    <View style={styles.track}>
      {isLoading && (
        <View style={[styles.line, { backgroundColor: colors.primary, width: `${Math.round(progress * 100)}%` }]} />
      )}
    </View>
  );
}

const styles = createStyles({ track: { height: 2 }, line: { height: 2 } });

import type { ReactNode } from "react";
import { View } from "react-native";
import { createStyles } from "./styles";
import { useColors } from "./useColors";

/** What a popup in the middle of the screen stands on. Draw it inside of its sheet: there the colours are lighter. */
export function PopupCard({ hidden, children }: { hidden?: boolean; children: ReactNode }) {
  const { mainBackground } = useColors();
  return <View style={[styles.card, !hidden && { backgroundColor: mainBackground }]}>{children}</View>;
}

const styles = createStyles({
  card: {
    width: "82%",
    maxWidth: 340,
    alignSelf: "center",
    alignItems: "center",
    gap: 16,
    borderRadius: 16,
    padding: 24,
  },
});

/*
 * Frames its children in a rounded box with even gaps and a margin below, its border in the
 * theme's separator colour.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";

export function Card({ children }: { children: ReactNode }) {
  const colors = useColors();
  return <View style={[styles.card, { borderColor: colors.seperator }]}>{children}</View>;
}

const styles = createStyles({ card: { borderWidth: 1, borderRadius: 16, padding: 16, marginBottom: 16, gap: 12 } });

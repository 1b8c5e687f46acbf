import type { ReactNode } from "react";
import { createStyles } from "../styles";
import { useColors } from "../useColors";
import { Gradient } from "./Gradient";

/** The card in the theme's gradient that opens the details of a transfer. Its texts take the colour `textButton`. */
export function LinearGradientView({ children }: { children?: ReactNode }) {
  const { gradientTop, gradientMid, gradientBottom } = useColors();
  return (
    <Gradient
      colors={[gradientTop, gradientMid, gradientBottom]}
      stops={[0.01, 0.532, 1]}
      angle={226.84}
      center={[0.3, 0.7]}
      style={styles.card}
    >
      {children}
    </Gradient>
  );
}

const styles = createStyles({ card: { paddingVertical: 16, borderRadius: 11, overflow: "hidden" } });

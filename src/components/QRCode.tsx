import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Code from "react-native-qrcode-svg";

type QRCodeProps = {
  value: string;
  size?: number;
  /** What a screen reader calls it. */
  label: string;
  /** A small picture in the middle. */
  children?: ReactNode;
};

/** A QR code: dark on light in every theme, or cameras would not read it. */
export const QRCode = ({ value, size = 200, label, children }: QRCodeProps) => (
  <View role="img" aria-label={label} style={styles.paper}>
    {/* The strongest correction makes up for what the picture hides. */}
    <Code value={value} size={size} ecl={children ? "H" : "M"} />
    {children && <View style={[StyleSheet.absoluteFill, styles.middle]}>{children}</View>}
  </View>
);

const styles = StyleSheet.create({
  paper: { backgroundColor: "#FFFFFF", padding: 16, borderRadius: 16 },
  middle: { alignItems: "center", justifyContent: "center" },
});

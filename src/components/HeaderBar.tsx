import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { AppIcon } from "./icons/AppIcon";
import { StatusBarVYN } from "./StatusBarVYN";
import { pressOnce } from "./sheets/swallowTaps";
import { COLUMN } from "./styles";
import { AroundTouchable, Touchable } from "./Touchable";
import { useColors } from "./useColors";

type HeaderBarProps = {
  backgroundColor?: string;
  left: ReactNode;
  title: ReactNode;
  right: ReactNode;
  /** Over a web page, which is as wide as the screen. */
  isWide?: boolean;
};

/** The frame of both headers: three cells. With a title, the outer two are equally wide, which keeps it in the middle. */
export const HeaderBar = ({ backgroundColor, left, title, right, isWide }: HeaderBarProps) => (
  <View style={[styles.bar, { backgroundColor }]}>
    <StatusBarVYN />
    <View style={[styles.row, !isWide && COLUMN]}>
      <View style={[styles.side, title !== undefined && (right ? styles.wide : styles.narrow), styles.left]}>
        {left}
      </View>
      <View style={styles.middle}>{title}</View>
      <View style={[styles.side, title !== undefined && (right ? styles.wide : styles.narrow), styles.right]}>
        {right}
      </View>
    </View>
  </View>
);

/** The way back. What stands beside the chevron takes the press, too, and is read out by itself: it names the screen. */
export function BackCell({ onPress, children }: { onPress: () => void; children?: ReactNode }) {
  const { t } = useTranslation();
  const leave = pressOnce(onPress);
  return (
    <AroundTouchable fade={0.3} onPress={leave} style={[headerCells.left, styles.back]}>
      <Touchable small aria-label={t("headerBack")} onPress={leave}>
        <AppIcon name="chevron_left-round" size={32} color={useColors().text} />
      </Touchable>
      {children}
    </AroundTouchable>
  );
}

/** The symbols keep the page's margin; the touch reaches further. */
export const headerCells = StyleSheet.create({
  left: { flexDirection: "row", alignItems: "center", paddingVertical: 12, paddingLeft: 5, paddingRight: 12 },
  right: { flexDirection: "row", alignItems: "center", padding: 12 },
});

const styles = StyleSheet.create({
  bar: { zIndex: 100000, paddingTop: OS.IS_Android ? 0 : OS.StatusBar_Height },
  row: { flexDirection: "row", justifyContent: "space-between", alignItems: "center" },
  side: { minHeight: 56, justifyContent: "center" },
  wide: { minWidth: 80 },
  narrow: { minWidth: 49 },
  left: { alignItems: "flex-start", flexShrink: 1 },
  right: { alignItems: "flex-end" },
  middle: { flexShrink: 1, alignItems: "center" },
  back: { maxWidth: "100%" },
});

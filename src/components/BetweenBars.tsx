import { NavigationBar } from "expo-navigation-bar";
import { type ReactNode, useLayoutEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { initialWindowMetrics, SafeAreaProvider, useSafeAreaInsets } from "react-native-safe-area-context";
import { OS } from "~/platform/device/os";
import { AboveKeyboard } from "./AboveKeyboard";
import { barColor, isLight } from "./colors";
import { useColors } from "./useColors";

let paint = (_color: string) => {};

/** Colours the ground of Android's status bar. */
export const paintStatusBar = (color: string) => paint(color);

/**
 * Android draws an app under its own bars and under the keyboard. Ours stays between them, on bars in the colours of the
 * theme. On iOS headers and footers make room by themselves.
 */
export const BetweenBars = ({ children }: { children: ReactNode }) => (
  // With the metrics that the phone knows at once: without any, nothing is drawn until it has measured.
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    {OS.IS_Android ? <Bars>{children}</Bars> : children}
  </SafeAreaProvider>
);

function Bars({ children }: { children: ReactNode }) {
  const colors = useColors();
  const { top, bottom } = useSafeAreaInsets();
  const [ground, setGround] = useState(colors.mainBackground);
  useLayoutEffect(() => {
    paint = setGround;
  }, []);
  return (
    <View style={[styles.fill, { paddingTop: top, backgroundColor: ground }]}>
      <NavigationBar style={isLight(colors) ? "dark" : "light"} />
      <AboveKeyboard wholeApp style={styles.fill}>
        {children}
      </AboveKeyboard>
      <View style={{ height: bottom, backgroundColor: barColor(colors) }} />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

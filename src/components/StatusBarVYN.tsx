import { useEffect } from "react";
import { StatusBar } from "react-native";
import { paintStatusBar } from "./BetweenBars";
import { isLight } from "./colors";
import { holdGround } from "./statusBarGround";
import { useColors } from "./useColors";
import { useScreenFocused } from "./useScreenFocused";

/** The system's status bar in the colours of the theme, for as long as its screen is shown. */
export function StatusBarVYN() {
  const colors = useColors();
  const focused = useScreenFocused();
  const barStyle = isLight(colors) ? "dark-content" : "light-content";

  useEffect(() => {
    if (!focused) return;
    StatusBar.setBarStyle(barStyle);
    return holdGround(colors.mainBackground, paintStatusBar);
  }, [focused, barStyle, colors]);

  return <StatusBar barStyle={barStyle} />;
}

import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from "react-native";
import { OS } from "~/platform/device/os";
import { dropLayer, newLayerId, putLayer } from "./layers";

/** Takes every tap for so long. While the next sheet is on its way, nobody means what lies below. */
export function swallowTaps(ms: number, place: ViewStyle = StyleSheet.absoluteFill) {
  const id = newLayerId();
  putLayer(id, <View style={place} onStartShouldSetResponder={() => true} aria-hidden />);
  setTimeout(() => dropLayer(id), ms);
}

/** The second tap of a double tap comes within this time, and about here. */
export const DOUBLE_TAP_MS = 350;
const REACH = 24;
/** A press counts from the top of the screen. On Android, what lies over the screens begins below the status bar. */
const TOP = OS.IS_Android ? OS.StatusBar_Height : 0;

/**
 * Takes the second tap of a double tap that has closed a sheet. It would press whatever lies below: after "Confirm" that is
 * often the button that opened the sheet.
 */
export const swallowSecondTap = (x: number, y: number) =>
  swallowTaps(DOUBLE_TAP_MS, {
    position: "absolute",
    left: x - REACH,
    top: y - TOP - REACH,
    width: 2 * REACH,
    height: 2 * REACH,
  });

/**
 * For a press that brings something else under the finger, such as the screen below or the next row: a double tap would press
 * that, too.
 */
export const pressOnce =
  (act: () => void) =>
  // The press of a screen reader has no place.
  ({ nativeEvent: { pageX = 0, pageY = 0 } }: GestureResponderEvent) => {
    swallowSecondTap(pageX, pageY);
    act();
  };

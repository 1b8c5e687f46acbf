import { StyleSheet, View } from "react-native";
import { dropLayer, newLayerId, putLayer } from "./layers";

/** The second tap of a double tap comes within this time, and about here. */
const DOUBLE_TAP_MS = 350;
const REACH = 24;

/**
 * Takes the second tap of a double tap that has closed a sheet. It would press whatever lies below: after "Confirm" that is
 * often the button that opened the sheet.
 */
export function swallowSecondTap(x: number, y: number) {
  const id = newLayerId();
  const place = { left: x - REACH, top: y - REACH };
  putLayer(id, <View style={[styles.place, place]} onStartShouldSetResponder={() => true} aria-hidden />);
  setTimeout(() => dropLayer(id), DOUBLE_TAP_MS);
}

const styles = StyleSheet.create({ place: { position: "absolute", width: 2 * REACH, height: 2 * REACH } });

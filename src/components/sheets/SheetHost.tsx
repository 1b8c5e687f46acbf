import { useSyncExternalStore } from "react";
import { StyleSheet, View } from "react-native";
import { listenToLayers, readLayers } from "./layers";

/** The one place where sheets, dialogs and popups are drawn. Stands once in the app, after the screens. */
export function SheetHost() {
  const layers = useSyncExternalStore(listenToLayers, readLayers, readLayers);
  return layers.map(({ id, content }) => (
    <View key={id} style={StyleSheet.absoluteFill} pointerEvents="box-none">
      {content}
    </View>
  ));
}

import { ActivityIndicator, StyleSheet, View } from "react-native";

/** Dims its parent and takes all touches while something long runs. */
export const WaitingView = () => (
  <View style={[StyleSheet.absoluteFill, styles.cover]} role="progressbar">
    <ActivityIndicator size="large" color="white" />
  </View>
);

const styles = StyleSheet.create({
  cover: { zIndex: 999999, alignItems: "center", justifyContent: "center", backgroundColor: "#00000080" },
});

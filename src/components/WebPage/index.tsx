import { ActivityIndicator, StyleSheet } from "react-native";
import { WebView } from "react-native-webview";

/** A page of the web, for reading. Nothing in it reaches the app. */
export const WebPage = ({ url }: { url: string }) => (
  <WebView
    source={{ uri: url }}
    startInLoadingState
    renderLoading={() => <ActivityIndicator size="large" color="#E2E2E2" style={styles.spinner} />}
  />
);

const styles = StyleSheet.create({ spinner: { position: "absolute", top: 15, alignSelf: "center" } });

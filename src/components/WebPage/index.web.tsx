/*
 * Shows the page in a sandboxed iframe with a spinner until it has loaded. The sandbox lets
 * scripts and popups run but leaves out `allow-same-origin`, so the page cannot reach the app's
 * storage or document.
 */
import { useState } from "react";
import { ActivityIndicator, StyleSheet, View } from "react-native";

/** A page of the web, for reading. Nothing in it reaches the app. */
export function WebPage({ url }: { url: string }) {
  const [loading, setLoading] = useState(true);
  return (
    <View style={styles.page}>
      <iframe
        title={url}
        src={url}
        sandbox="allow-scripts allow-popups"
        onLoad={() => setLoading(false)}
        style={{ flex: 1, border: 0, backgroundColor: "#FFFFFF" }}
      />
      {loading && <ActivityIndicator size="large" color="#E2E2E2" style={styles.spinner} />}
    </View>
  );
}

/**
 * The spinner is placed absolutely, so the iframe keeps its full height when it goes.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  spinner: { position: "absolute", top: 15, alignSelf: "center" },
});

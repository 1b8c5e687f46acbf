/*
 * Covers its parent with a half-transparent layer and a spinner. It has no way to close itself: it
 * stays until the parent stops rendering it.
 */
import { useRef } from "react";
import { ActivityIndicator, StyleSheet, View } from "react-native";
import { useTranslation } from "~/i18n";
import { useDialogFocus } from "./sheets/useDialogFocus";

/**
 * Defined outside the component, so `useDialogFocus` gets the same function at every render.
 */
const stay = () => {};

/** Dims its parent and takes all touches and keys while something long runs. */
export function WaitingView() {
  const { t } = useTranslation();
  const cover = useRef<View>(null);
  useDialogFocus(cover, stay);
  return (
    <View
      ref={cover}
      role="progressbar"
      accessibilityViewIsModal
      aria-label={t("globalToast.sendTransactionProcessingDescription")}
      style={[StyleSheet.absoluteFill, styles.cover]}
    >
      <ActivityIndicator size="large" color="white" />
    </View>
  );
}

/**
 * The high `zIndex` keeps the cover over its siblings, including those drawn after it.
 */
const styles = StyleSheet.create({
  cover: { zIndex: 999999, alignItems: "center", justifyContent: "center", backgroundColor: "#00000080" },
});

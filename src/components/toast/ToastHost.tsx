import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { AccessibilityInfo, Animated, Platform, StyleSheet } from "react-native";
import { glide } from "../motion";
import { listenToToasts, readToast } from "./showToast";
import { type ToastConfig, toastConfig } from "./toastConfig";

const ABOVE_TAB_BAR = 70;

/** Where toasts are drawn: once in the app, over everything else. They take no presses from what lies below. */
export function ToastHost({ config = toastConfig }: { config?: ToastConfig }) {
  const toast = useSyncExternalStore(listenToToasts, readToast, readToast);
  const [last, setLast] = useState(toast);
  if (toast && toast !== last) setLast(toast);

  useEffect(() => {
    // iOS does not watch for changes: it must be told what to read out.
    if (toast && Platform.OS === "ios")
      AccessibilityInfo.announceForAccessibility([toast.text1, toast.text2].filter(Boolean).join(". "));
  }, [toast]);

  const shown = useMemo(() => new Animated.Value(0), []);
  useEffect(() => {
    if (!last) return;
    const move = glide(shown, { toValue: toast ? 1 : 0, duration: 160 });
    move.start(({ finished }) => {
      if (finished && !toast) setLast(undefined);
    });
    return () => move.stop();
  }, [toast, last, shown]);

  const { type = "success", position, bottomOffset = ABOVE_TAB_BAR } = last ?? {};
  const atTop = position === "top";
  const slide = shown.interpolate({ inputRange: [0, 1], outputRange: [atTop ? -16 : 16, 0] });
  return (
    <Animated.View
      // Stands here before the first toast does: screen readers tell only of changes inside what they know.
      role="status"
      aria-live="polite"
      pointerEvents="none"
      style={[
        styles.place,
        atTop ? { top: 40 } : { bottom: bottomOffset },
        { opacity: shown, transform: [{ translateY: slide }] },
      ]}
    >
      {last && config[type](last)}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ place: { position: "absolute", left: 0, right: 0, alignItems: "center" } });

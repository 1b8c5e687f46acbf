import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { Animated, StyleSheet } from "react-native";
import { nativeDriver } from "../motion";
import { listenToToasts, readToast } from "./showToast";
import { type ToastConfig, toastConfig } from "./toastConfig";

/** Where toasts are drawn: once in the app, over everything else. They take no presses from what lies below. */
export function ToastHost({ config = toastConfig }: { config?: ToastConfig }) {
  const toast = useSyncExternalStore(listenToToasts, readToast, readToast);
  const [last, setLast] = useState(toast);
  if (toast && toast !== last) setLast(toast);

  const shown = useMemo(() => new Animated.Value(0), []);
  useEffect(() => {
    const move = Animated.timing(shown, { toValue: toast ? 1 : 0, duration: 160, useNativeDriver: nativeDriver });
    move.start(({ finished }) => {
      if (finished && !toast) setLast(undefined);
    });
    return () => move.stop();
  }, [toast, shown]);

  if (!last) return null;
  const atTop = last.position === "top";
  const slide = shown.interpolate({ inputRange: [0, 1], outputRange: [atTop ? -16 : 16, 0] });
  return (
    <Animated.View
      role="status"
      aria-live="polite"
      pointerEvents="none"
      style={[
        styles.place,
        atTop ? { top: 40 } : { bottom: last.bottomOffset ?? 40 },
        { opacity: shown, transform: [{ translateY: slide }] },
      ]}
    >
      {config[last.type ?? "success"](last)}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ place: { position: "absolute", left: 0, right: 0, alignItems: "center" } });

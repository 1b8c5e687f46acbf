import { Activity, type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { StyleSheet, View } from "react-native";

/**
 * In browsers a covered screen has no size. Whatever measures itself rests meanwhile, or it would come back squeezed to
 * nothing for a few frames.
 */
export function WhileLaidOut({ children }: { children: ReactNode }) {
  const frame = useRef<View>(null);
  const [hasSize, setHasSize] = useState(true);

  useLayoutEffect(() => {
    // At once: the browser tells it right before it paints.
    const watcher = new ResizeObserver(([entry]) => flushSync(() => setHasSize(Boolean(entry?.contentRect.width))));
    watcher.observe(frame.current as unknown as Element);
    return () => watcher.disconnect();
  }, []);

  return (
    <View ref={frame} style={styles.frame}>
      <Activity mode={hasSize ? "visible" : "hidden"}>{children}</Activity>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });

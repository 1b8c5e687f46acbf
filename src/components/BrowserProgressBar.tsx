import { useEffect, useMemo } from "react";
import { Animated, View } from "react-native";
import { glide } from "./motion";
import { createStyles } from "./styles";
import { useColors } from "./useColors";

/** How much of a page has arrived, from 0 to 1. The full bar stays for a moment, then it fades. */
export function BrowserProgressBar({ progress }: { progress: number }) {
  const { primary } = useColors();
  const opacity = useMemo(() => new Animated.Value(1), []);
  useEffect(() => {
    opacity.setValue(1);
    if (progress < 1) return;
    const fade = Animated.sequence([Animated.delay(300), glide(opacity, { toValue: 0, duration: 300 })]);
    fade.start();
    return () => fade.stop();
  }, [progress, opacity]);
  return (
    <View style={styles.track} aria-hidden>
      <Animated.View style={[styles.line, { opacity, backgroundColor: primary, width: `${progress * 100}%` }]} />
    </View>
  );
}

const styles = createStyles({ track: { height: 2 }, line: { height: 2 } });

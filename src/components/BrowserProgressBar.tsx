import { useEffect, useState } from "react";
import { View } from "react-native";
import { FadeView } from "./FadeView";
import { createStyles } from "./styles";
import { useColors } from "./useColors";

/** How much of a page has arrived, from 0 to 1. The full bar stays for a moment, then it fades. */
export function BrowserProgressBar({ progress }: { progress: number }) {
  const { primary } = useColors();
  const isLoading = progress < 1;
  const [visible, setVisible] = useState(true);
  useEffect(() => {
    if (isLoading) return setVisible(true);
    const timer = setTimeout(() => setVisible(false), 300);
    return () => clearTimeout(timer);
  }, [isLoading]);
  return (
    <FadeView visible={visible} style={styles.track} aria-hidden>
      <View style={[styles.line, { backgroundColor: primary, width: `${progress * 100}%` }]} />
    </FadeView>
  );
}

const styles = createStyles({ track: { height: 2 }, line: { height: 2 } });

import { useEffect, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { duration, picture } from "~/assets/animations/logoPicture";
import { useReducedMotion } from "~/components/motion";
import type { LogoAnimationProps } from "./LogoAnimation";
import { OpeningLogo } from "./OpeningLogo";

/** The browser moves this picture by itself: an animation player would double the time until the first screen. */
export function LogoAnimation({ isReady, onDone }: LogoAnimationProps) {
  const isStill = useReducedMotion();
  const [play, setPlay] = useState(0);
  const ended = useRef(() => {});
  useEffect(() => {
    ended.current = () => (isReady ? onDone() : setPlay(play + 1));
  });
  useEffect(() => {
    const timer = setTimeout(() => ended.current(), duration);
    return () => clearTimeout(timer);
  }, [play]);

  return (
    <View style={styles.screen}>
      {isStill ? (
        <OpeningLogo />
      ) : (
        <div key={play} style={{ width: 200, height: 200 }} dangerouslySetInnerHTML={{ __html: picture }} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: "#FFFFFF" },
});

import { useEffect, useRef } from "react";
import { View } from "react-native";
import type { AnimationProps } from "./api";

/** A vector animation. It starts by itself. Its player is fetched with the first one. */
export function Animation({ source, loop = false, onFinish, style }: AnimationProps) {
  const frame = useRef<View>(null);
  const finished = useRef(onFinish);
  useEffect(() => {
    finished.current = onFinish;
  });

  useEffect(() => {
    let stop = () => {};
    let gone = false;
    import("lottie-web/build/player/lottie_light").then(({ default: lottie }) => {
      // In the browser a view is the page's own element.
      const container = frame.current as unknown as Element | null;
      if (gone || !container) return;
      // The player writes into what it draws.
      const player = lottie.loadAnimation({ container, loop, animationData: structuredClone(source) });
      player.addEventListener("complete", () => finished.current?.(() => player.goToAndPlay(0, true)));
      stop = () => player.destroy();
    });
    return () => {
      gone = true;
      stop();
    };
  }, [source, loop]);

  return <View ref={frame} style={style} aria-hidden />;
}

import type { AnimationItem } from "lottie-web";
import { useEffect, useRef } from "react";
import { View } from "react-native";
import { useMayMove } from "../motion";
import type { AnimationProps } from "./api";

/**
 * A vector animation. It starts by itself; one that plays for ever rests while it may not move. Its player is fetched with
 * the first one.
 */
export function Animation({ source, loop = false, onFinish, style }: AnimationProps) {
  const frame = useRef<View>(null);
  const player = useRef<AnimationItem>(undefined);
  const finished = useRef(onFinish);
  const rests = !useMayMove() && loop;
  const restsAtFirst = useRef(rests);
  useEffect(() => {
    finished.current = onFinish;
  });
  useEffect(() => {
    restsAtFirst.current = rests;
    if (loop) player.current?.[rests ? "pause" : "play"]();
  }, [loop, rests]);

  useEffect(() => {
    let gone = false;
    import("lottie-web/build/player/lottie_light").then(({ default: lottie }) => {
      // In the browser a view is the page's own element.
      const container = frame.current as unknown as Element | null;
      if (gone || !container) return;
      // The player writes into what it draws.
      const animationData = structuredClone(source);
      const item = lottie.loadAnimation({ container, loop, animationData, autoplay: !restsAtFirst.current });
      item.addEventListener("complete", () => finished.current?.(() => item.goToAndPlay(0, true)));
      player.current = item;
    });
    return () => {
      gone = true;
      player.current?.destroy();
      player.current = undefined;
    };
  }, [source, loop]);

  return <View ref={frame} style={style} aria-hidden />;
}

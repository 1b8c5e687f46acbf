import LottieView, { type AnimationObject } from "lottie-react-native";
import { useEffect, useRef } from "react";
import { useMayMove } from "../motion";
import type { AnimationProps } from "./api";

/** A vector animation. It starts by itself; one that plays for ever rests while it may not move. */
export function Animation({ source, loop = false, onFinish, style }: AnimationProps) {
  const player = useRef<LottieView>(null);
  const rests = !useMayMove() && loop;
  useEffect(() => {
    if (loop) player.current?.[rests ? "pause" : "resume"]();
  }, [loop, rests]);

  const replay = () => {
    player.current?.reset();
    player.current?.play();
  };
  return (
    <LottieView
      ref={player}
      source={source as AnimationObject}
      autoPlay={!rests}
      loop={loop}
      style={style}
      onAnimationFinish={(cancelled) => {
        if (!cancelled) onFinish?.(replay);
      }}
    />
  );
}

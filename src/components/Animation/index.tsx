import LottieView, { type AnimationObject } from "lottie-react-native";
import { useRef } from "react";
import type { AnimationProps } from "./api";

/** A vector animation. It starts by itself. */
export function Animation({ source, loop = false, onFinish, style }: AnimationProps) {
  const player = useRef<LottieView>(null);
  const replay = () => {
    player.current?.reset();
    player.current?.play();
  };
  return (
    <LottieView
      ref={player}
      source={source as AnimationObject}
      autoPlay
      loop={loop}
      style={style}
      onAnimationFinish={(cancelled) => {
        if (!cancelled) onFinish?.(replay);
      }}
    />
  );
}

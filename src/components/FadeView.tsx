import { useEffect, useState } from "react";
import { Animated, type ViewProps } from "react-native";
import { useGlide } from "./motion";

const DURATION = 300;

/** Fades its children in and out. Once they cannot be seen they are not there either. */
export function FadeView({ visible, style, children, ...view }: ViewProps & { visible: boolean }) {
  const opacity = useGlide(visible ? 1 : 0, DURATION);
  const [isShown, setIsShown] = useState(visible);
  useEffect(() => {
    if (visible) return setIsShown(true);
    const timer = setTimeout(() => setIsShown(false), DURATION);
    return () => clearTimeout(timer);
  }, [visible]);
  return (
    <Animated.View {...view} style={[style, { opacity }]}>
      {(visible || isShown) && children}
    </Animated.View>
  );
}

import type { StyleProp, ViewStyle } from "react-native";

export interface AnimationProps {
  /** The drawing, imported from assets/animations. */
  source: object;
  loop?: boolean;
  /** At the end of each play; the function that it is given starts the next one. */
  onFinish?: (replay: () => void) => void;
  style?: StyleProp<ViewStyle>;
}

import { View, type ViewStyle } from "react-native";
import type { SafeAreaProps } from "./SafeArea";

// The browser knows its own notches, without a provider and without a second draw.
const inset = (edge: string) => `env(safe-area-inset-${edge})` as ViewStyle["paddingTop"];
const clear: Record<string, ViewStyle> = {
  top: { paddingTop: inset("top") },
  bottom: { paddingBottom: inset("bottom") },
  left: { paddingLeft: inset("left") },
  right: { paddingRight: inset("right") },
};

export const SafeArea = ({ edges = ["left", "right", "bottom"], style, ...props }: SafeAreaProps) => (
  <View {...props} style={[edges.map((edge) => clear[edge]), style]} />
);

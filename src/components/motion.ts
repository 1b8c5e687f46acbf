import { Platform } from "react-native";

/** Browsers have no native side that could run an animation. */
export const nativeDriver = Platform.OS !== "web";

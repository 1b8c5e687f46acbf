/*
 * Hands each listener to React Native's hardware Back event and returns its removal.
 */
import { BackHandler } from "react-native";
import type { BackButton } from "./api";

export const backButton: BackButton = {
  listen(pressed) {
    const subscription = BackHandler.addEventListener("hardwareBackPress", pressed);
    return () => subscription.remove();
  },
};

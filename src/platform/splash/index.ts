import { hideAsync, preventAutoHideAsync } from "expo-splash-screen";
import { attempt } from "../attempt";
import type { Splash } from "./api";

export const splash: Splash = {
  hold: () => void attempt(preventAutoHideAsync),
  hide: () => void attempt(hideAsync),
};

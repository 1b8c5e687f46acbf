import { AppState } from "react-native";

export type AppStateName = "active" | "inactive" | "background";

// iOS says "unknown" while the app is being opened.
const named = (state: string): AppStateName => (state === "active" || state === "background" ? state : "inactive");

/** Whether the app is in front. "inactive" is iOS alone: a system sheet or the app switcher lies over it. */
export const appState = {
  current: () => named(AppState.currentState),
  listen(heard: (state: AppStateName) => void) {
    const subscription = AppState.addEventListener("change", (state) => heard(named(state)));
    return () => subscription?.remove();
  },
};

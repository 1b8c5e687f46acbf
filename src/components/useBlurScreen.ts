import { useEffect } from "react";
import { appState } from "~/platform/appState";
import { useScreenFocused } from "./useScreenFocused";

type Reactions = { onBlurNavigation?: () => void; onAppStateChange?: () => void };

/** Lets a popup close itself when its screen is left or the app goes out of sight. */
export function useBlurScreen({ onBlurNavigation, onAppStateChange }: Reactions) {
  const focused = useScreenFocused();

  useEffect(() => {
    if (!focused) onBlurNavigation?.();
  }, [focused, onBlurNavigation]);

  useEffect(
    () =>
      appState.listen((state) => {
        if (state !== "active") onAppStateChange?.();
      }),
    [onAppStateChange],
  );
}

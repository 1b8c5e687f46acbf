import { NavigationContext } from "@react-navigation/native";
import { useCallback, useContext, useSyncExternalStore } from "react";

/** Whether the screen around this component is the one shown. What stands outside the navigator always counts as shown. */
export function useScreenFocused(): boolean {
  const navigation = useContext(NavigationContext);
  const listen = useCallback(
    (changed: () => void) => {
      const stops = [navigation?.addListener("focus", changed), navigation?.addListener("blur", changed)];
      return () => {
        for (const stop of stops) stop?.();
      };
    },
    [navigation],
  );
  const isFocused = () => navigation?.isFocused() ?? true;
  return useSyncExternalStore(listen, isFocused, isFocused);
}

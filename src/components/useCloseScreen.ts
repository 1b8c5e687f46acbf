import { useRoute } from "@react-navigation/native";
import { useCallback } from "react";
import { NavigationService } from "~/services/navigation";

/** Closes the screen around this component, as `NavigationService.close` does. */
export function useCloseScreen() {
  const { key } = useRoute();
  return useCallback((count?: number) => NavigationService.close(key, count), [key]);
}

import { useNavigationState } from "@react-navigation/native";
import type { ComponentType } from "react";
import { Screen_Name } from "~/services/screenNames";

/**
 * For screens that show or take secrets: while the app is locked nothing of them is left, neither in the page nor in
 * memory. After the unlock the screen begins anew.
 */
export function emptyBehindLock(Screen: ComponentType): ComponentType {
  return () => {
    const isLocked = useNavigationState(({ routes }) => routes.some(({ name }) => name === Screen_Name.Welcomeback));
    return isLocked ? null : <Screen />;
  };
}

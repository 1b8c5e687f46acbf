import { NavigationContext, NavigationRouteContext } from "@react-navigation/native";
import { type ReactNode, useContext, useLayoutEffect, useState } from "react";
import { dropLayer, newLayerId, putLayer } from "./layers";

/**
 * Draws its children over all screens, wherever it stands itself. They still belong to its screen: navigation hooks work
 * in them as they do there.
 */
export function OverScreens({ children }: { children: ReactNode }) {
  const [id] = useState(newLayerId);
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);

  useLayoutEffect(() => {
    putLayer(
      id,
      <NavigationContext.Provider value={navigation}>
        <NavigationRouteContext.Provider value={route}>{children}</NavigationRouteContext.Provider>
      </NavigationContext.Provider>,
    );
  });
  useLayoutEffect(() => () => dropLayer(id), [id]);
  return null;
}

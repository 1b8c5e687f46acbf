import { NavigationContext, NavigationRouteContext } from "@react-navigation/native";
import { type ReactNode, useContext, useLayoutEffect, useState } from "react";
import { FixedColors } from "../useColors";
import { dropLayer, newLayerId, putLayer } from "./layers";

/**
 * Draws its children over all screens, wherever it stands itself. They still belong to its screen: navigation hooks and
 * colours are the same in them as there.
 */
export function OverScreens({ children }: { children: ReactNode }) {
  const [id] = useState(newLayerId);
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  const fixedColors = useContext(FixedColors);

  useLayoutEffect(() => {
    putLayer(
      id,
      <NavigationContext.Provider value={navigation}>
        <NavigationRouteContext.Provider value={route}>
          <FixedColors.Provider value={fixedColors}>{children}</FixedColors.Provider>
        </NavigationRouteContext.Provider>
      </NavigationContext.Provider>,
    );
  });
  useLayoutEffect(() => () => dropLayer(id), [id]);
  return null;
}

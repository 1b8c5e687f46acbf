import type { ReactNode } from "react";
import { themeColorSets } from "./colors";
import { FixedColors } from "./useColors";

/** For screens that look the same in every theme: all that the kit draws inside is light. */
export const LightLook = ({ children }: { children: ReactNode }) => (
  <FixedColors.Provider value={themeColorSets.light}>{children}</FixedColors.Provider>
);

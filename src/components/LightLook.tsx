import type { ReactNode } from "react";
import { lightColors } from "./colors";
import { FixedColors } from "./useColors";

/** For screens that look the same in every theme: all that the kit draws inside is light. */
export const LightLook = ({ children }: { children: ReactNode }) => (
  <FixedColors.Provider value={lightColors}>{children}</FixedColors.Provider>
);

import { useIsFocused } from "@react-navigation/native";
import type { ReactNode } from "react";

/** A browser's keyboard walks through the screens below the shown one, too, unless they are told to be still. */
export function Reachable({ children }: { children: ReactNode }) {
  return (
    <div inert={!useIsFocused()} style={{ display: "flex", flexDirection: "column", flex: 1, minHeight: 0 }}>
      {children}
    </div>
  );
}

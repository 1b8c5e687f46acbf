import type { ReactNode } from "react";

/** On phones only the shown screen takes anything: there is nothing to do. */
export const Reachable = ({ children }: { children: ReactNode }) => <>{children}</>;

import type { ReactNode } from "react";

/** A page has its window to itself. */
export const BetweenBars = ({ children }: { children: ReactNode }) => children;

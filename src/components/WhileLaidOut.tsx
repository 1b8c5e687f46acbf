import type { ReactNode } from "react";

/** On phones a covered screen keeps its size. */
export const WhileLaidOut = ({ children }: { children: ReactNode }) => children;

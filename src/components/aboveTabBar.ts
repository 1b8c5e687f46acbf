import { createContext } from "react";

/** Whether the tab bar lies below a screen, and keeps it clear of the home bar. */
export const AboveTabBar = createContext(false);

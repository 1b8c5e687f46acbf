import type { Splash } from "./api";

// A page has no picture of the system's before its own.
export const splash: Splash = { hold() {}, hide() {} };

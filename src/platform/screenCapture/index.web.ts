import type { ScreenCapture } from "./api";

// No page can keep a screenshot from being taken, or learn of it.
export const screenCapture: ScreenCapture = { protect: () => () => {} };

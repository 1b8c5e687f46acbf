import type { ScreenPicture } from "./api";

// No page can see into a frame that shows another one.
export const screenPicture: ScreenPicture = { take: async () => undefined };

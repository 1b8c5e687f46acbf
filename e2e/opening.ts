import type { Page } from "@playwright/test";
import { duration } from "~/assets/animations/logoPicture";

/**
 * At every start the app shows its logo for a second and then plays it, again and again until it is ready. Journeys wait
 * for neither; the one in the frame of a phone sees it through.
 */
export const hastenLogo = (page: Page) =>
  page.addInitScript((play) => {
    if (window !== window.top) return; // Dapps have pauses of their own.
    const later = window.setTimeout;
    let hasPlayed = false;
    const hasty = (run: () => void, pause = 0, ...rest: unknown[]) => {
      const isLogo = pause === play || (pause === 1000 && !hasPlayed);
      hasPlayed ||= pause === play;
      return later(run, isLogo ? 20 : pause, ...rest);
    };
    Object.assign(window, { setTimeout: hasty });
  }, duration);

import type { Page } from "@playwright/test";
import { duration as logoTime } from "~/assets/animations/logoPicture";

/** Pauses that the app makes on purpose, for the eye, say nothing about its speed: those of its start, and others. */
export const skipPauses = (page: Page, ...others: number[]) =>
  page.addInitScript(
    (skipped) => {
      const wait = window.setTimeout;
      const impatient = (work: () => void, time = 0) => wait(work, skipped.includes(time) ? 0 : time);
      Object.assign(window, { setTimeout: impatient });
    },
    [1000, logoTime, ...others],
  );

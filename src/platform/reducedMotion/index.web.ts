/*
 * Reads the media query live, and answers false without any updates where matchMedia is absent.
 */
import type { ReducedMotion } from "./api";

const query = globalThis.matchMedia?.("(prefers-reduced-motion: reduce)");

export const reducedMotion: ReducedMotion = {
  isWanted: () => Boolean(query?.matches),
  listen(changed) {
    query?.addEventListener("change", changed);
    return () => query?.removeEventListener("change", changed);
  },
};

/*
 * Reloads the page at once, without storing a time first.
 */
import type { Restart } from "./api";

export const restart: Restart = { app: () => location.reload() };

import type { FeatureFlags } from "./flags";

/** Flags whose screens do not exist in this build: they stay off, whatever the backend says. Strike out what is built. */
export const NOT_BUILT_YET: readonly (keyof FeatureFlags)[] = ["m", "s", "d", "p"];

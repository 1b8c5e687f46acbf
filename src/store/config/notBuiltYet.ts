import type { FeatureFlags } from "./flags";

/**
 * What this build does not have. Flags in this list stay off, whatever the backend says, and no button leads to the
 * screens in it. Strike out what is built.
 */
export const NOT_BUILT_YET: readonly (keyof FeatureFlags | "ActiveCode" | "Notification")[] = [];

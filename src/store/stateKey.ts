import { buildConfig } from "~/platform/config";

/** Where the whole state is stored. */
export const STATE_KEY = `persist:${buildConfig.PERSIT_KEY}`;

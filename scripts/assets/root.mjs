import { fileURLToPath } from "node:url";

/** Where the app's source lives, whatever folder the scripts are started from. */
export const source = (path) => fileURLToPath(new URL(`../../src/${path}`, import.meta.url));

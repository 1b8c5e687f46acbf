import type { StoreVersion } from "./api";

// A reload brings a page's newest version; there is no store to ask.
export const storeVersion: StoreVersion = { published: async () => null, newer: async () => undefined };

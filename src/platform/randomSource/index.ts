import { getRandomValues, randomUUID } from "expo-crypto";

// The phones' engine has no `crypto`. The libraries for keys take what they find while they load, so the entry point
// imports this file before anything else.
Object.assign(globalThis, { crypto: { getRandomValues, randomUUID } });

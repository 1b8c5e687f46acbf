import { secretIn, withoutPhrases } from "./secrets";

/**
 * For `import()` alone. The crash reporter imports the file behind this one at once, and what is shared in that way would come
 * with the first screen, the list of words included.
 */
export const lateSecrets = { secretIn, withoutPhrases };

/**
 * Loads everything that needs the EVM library. Import it nowhere else, or the bundler moves it into the code of the
 * first screen.
 */
export const loadTools = () => import("./tools").then(({ tools }) => tools);

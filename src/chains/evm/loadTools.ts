/**
 * Everything that needs the EVM library, loaded when a chain is first asked. There must be no second way to it, or the
 * bundler takes it for common code and loads it at the start.
 */
export const loadTools = () => import("./tools").then(({ tools }) => tools);

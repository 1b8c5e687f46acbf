// In milliseconds.

/** How long a node may take for an answer. After it another node is asked, see `failover.ts`. */
export const NODE_TIMEOUT = 10_000;

/** The same for the question whether a chain can be reached at all. */
export const REACHABLE_TIMEOUT = 5000;

// In milliseconds.

/** How long a node may take for an answer. After it another node is asked, see `failover.ts`. */
export const NODE_TIMEOUT = 10_000;

/** The same for the question whether a chain can be reached at all. */
export const REACHABLE_TIMEOUT = 5000;

/** How long other nodes may take for a second opinion, once the wallet's own one has answered. */
export const SECOND_OPINION_TIMEOUT = 1500;

/** How long the rest of them may take once one agrees. */
export const MORE_OPINIONS_TIMEOUT = 200;

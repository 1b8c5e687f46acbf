// In milliseconds.

/** How long a market may take for a route. */
export const MARKET_TIMEOUT = 4500;

/** How long the routes wait for prices and fees, which are only needed to rank them. */
export const COSTS_TIMEOUT = 1000;

/**
 * How long a swap waits for its fee before it can be confirmed. Nodes may take seconds for each answer, and whoever confirms without a
 * fee is asked again.
 */
export const FEE_TIMEOUT = 10_000;

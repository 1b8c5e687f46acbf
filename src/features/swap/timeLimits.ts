// In milliseconds.

/** How long a market may take for a route. */
export const MARKET_TIMEOUT = 4500;

/** How long the routes wait for prices and fees, which are only needed to rank them. */
export const COSTS_TIMEOUT = 1000;

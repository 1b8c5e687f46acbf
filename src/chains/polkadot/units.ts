import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber, toBigNumber } from "~/core/amounts";

/** The decimals of the networks' coins. */
export const DECIMALS: Record<Network, number> = { mainet: 10, testnet: 12 };

export const fromBigAmount = (network: Network, units: string) => formatBigNumber(units, DECIMALS[network]);

// Agreed names that nothing in the app calls

/** Whole coins to base units. Not for paying: digits that the coin does not have leave a fraction. */
export const toBigAmount = (network: Network, amount: string) => toBigNumber(amount, DECIMALS[network]);

import type { Network } from "~/chains/catalogue/types";

/** The decimals of the networks' coins. */
export const DECIMALS: Record<Network, number> = { mainet: 10, testnet: 12 };

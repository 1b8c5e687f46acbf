/** Chains of the main network that the bench runs side by side. */
export const SIMULATED = [1, 10, 25, 56, 137, 250, 324, 7001, 8453, 42161, 43114, 59144, 534352];

/** A hundred tokens, spread over those chains. */
export const TOKENS = Array.from({ length: 100 }, (_, index) => ({
  address: `0xbe${String(index).padStart(38, "0")}`,
  chainId: SIMULATED[index % SIMULATED.length] ?? 1,
}));

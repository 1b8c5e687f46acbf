import type { SmartContractRecord } from "~/chains/catalogue/types";

/** Chains of the main network that the bench runs side by side. */
export const SIMULATED = [1, 10, 25, 56, 137, 250, 324, 7001, 8453, 42161, 43114, 59144, 534352];

/** As many tokens as wanted, spread over some chains. */
export const makeTokens = (count: number, chainIds = [1]) =>
  Array.from({ length: count }, (_, index): SmartContractRecord => {
    const chainId = chainIds[index % chainIds.length] ?? 1;
    const address = `0xbe${String(index).padStart(38, "0")}`;
    const ids = { id: `${chainId}_${address}`, token_id: `c60_t${address}` };
    return {
      ...ids,
      address,
      chainId,
      symbol: `T${index}`,
      name: `Token ${index}`,
      decimal: 18,
      description: "",
      url: "",
    };
  });

/** Two markets for swaps that the app does not ask. */
export const dormantMarkets = {
  pancake: {
    name: "Pancakeswap",
    label: "PancakeSwap",
    chains: { ethereum: 1, bsc: 56, arbitrum: 42161, base: 8453, zksync: 324, polygonzkevm: 1101 },
  },
  uniswap: {
    name: "Uniswap",
    label: "Uniswap",
    chains: {
      ethereum: 1,
      bsc: 56,
      polygon: 137,
      optimism: 10,
      arbitrum: 42161,
      avax: 43114,
      celo: 42220,
      base: 8453,
    },
  },
};

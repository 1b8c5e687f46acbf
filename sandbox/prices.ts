/** What a coin or token is worth, by its symbol. Whatever is missing here has no price, and no market takes it. */
export const dollars: Record<string, number> = {
  ...{ ETH: 3200, BNB: 640, MATIC: 0.72, FTM: 0.68, AVAX: 34, CRO: 0.12, SOL: 165, ADA: 0.61, DOT: 7.4, TRX: 0.13 },
  ...{ WETH: 3200, WBNB: 640, WMATIC: 0.72, WFTM: 0.68, WAVAX: 34, WCRO: 0.12, WBTC: 64_000 },
  ...{ USDT: 1, FUSDT: 1, "USDT.E": 1, BUSD: 1, USDBC: 1, USDC: 1, USDB: 1, DAI: 1, USDD: 0.99 },
  ...{ OP: 2.35, VYN: 0.042, VUZ: 0.8, AAVE: 95, CAKE: 2.4, CRV: 0.45, LINK: 14, UNI: 7.5 },
};

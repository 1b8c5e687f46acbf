/**
 * Registered coin types, in the registry's order, of the coins that this wallet holds. The whole registry would add
 * nothing but mistakes: its symbols repeat, and hundreds of tokens borrow them.
 */
export const COIN_TYPES: readonly { coinType: number; symbol: string; name: string }[] = [
  { coinType: 0, symbol: "BTC", name: "Bitcoin" },
  { coinType: 60, symbol: "ETH", name: "Ether" },
  { coinType: 195, symbol: "TRX", name: "Tron" },
  { coinType: 354, symbol: "DOT", name: "Polkadot" },
  { coinType: 394, symbol: "CRO", name: "Crypto Chain" },
  { coinType: 501, symbol: "SOL", name: "Solana" },
  { coinType: 714, symbol: "BNB", name: "Binance" },
  { coinType: 966, symbol: "MATIC", name: "Matic" },
  { coinType: 1007, symbol: "FTM", name: "Fantom" },
  { coinType: 1815, symbol: "ADA", name: "Cardano" },
  { coinType: 9000, symbol: "AVAX", name: "Avalanche" },
];

/**
 * The derivation paths that a backup file names, by chain family. The keys themselves are derived along the paths of
 * `wallet/`; these here are written down for whoever reads the file.
 */
export const DerivePathByChain: Readonly<Record<string, string>> = {
  evm: "m/44'/60'/0'/0/0",
  dot: "m/44'/354'/0'/0/0",
  tron: "m/44'/195'/0'",
  solana: "m/44'/501'/0'",
  cardano: "m/44'/1815'/0'/0/0",
};

/** The coin numbers whose tokens the token search offers. */
export const COIN_TYPE_SUPPORT: readonly number[] = [60, 9006, 966, 1007, 9005, 614, 9001, 394, 501, 195, 8453];

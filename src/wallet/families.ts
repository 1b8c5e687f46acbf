/*
 * Two tables of loaders for the wallet services. A module is imported only when its loader is
 * called, and the loader gives the class, which the caller still has to construct.
 */
import type { Network } from "~/chains/catalogue/types";
import type { ChainServices, WalletServices } from "./services";

/**
 * Entries are optional, so whoever looks one up must expect none.
 */
export type Table<Services, Argument> = {
  [Name in keyof Services]?: () => Promise<new (argument: Argument) => Services[Name]>;
};

/** How each chain family's service is loaded. */
export const chainServices: Table<ChainServices, Network> = {
  walletApp: async () => (await import("~/chains/evm/wallet")).IAppWallet,
  walletVYN: async () => (await import("~/chains/vyn/wallet")).IAppWalletVYN,
  walletSolana: async () => (await import("~/chains/solana/wallet")).IAppWalletSolana,
  walletCardano: async () => (await import("~/chains/cardano/wallet")).IAppWalletCardano,
  walletTron: async () => (await import("~/chains/tron/wallet")).IAppWalletTron,
  walletPolkadot: async () => (await import("~/chains/polkadot/wallet")).IAppWalletPolkadot,
};
/**
 * These are constructed with the `walletApp` service instead of a network, so that one has to
 * exist first.
 */
export const walletServices: Table<WalletServices, ChainServices["walletApp"]> = {
  contract: async () => (await import("~/chains/evm/token")).IAppContract,
  nftEvm: async () => (await import("~/chains/evm/nft")).IAppNftEvm,
};

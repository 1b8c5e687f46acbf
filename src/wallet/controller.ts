import type { ChainServices, WalletServices } from "./services";

/** What `setupController.ts` has made. Everyone else asks through the getters. */
export const held: Partial<ChainServices & WalletServices> = {};

/** The way to the chain services. Each getter gives nothing while its service does not exist. */
export const VYNController = {
  getWalletController: () => held.walletApp,
  getWalletVYNController: () => held.walletVYN,
  getWalletSolanaController: () => held.walletSolana,
  getWalletCardanoController: () => held.walletCardano,
  getWalletTronController: () => held.walletTron,
  getWalletPolkadotController: () => held.walletPolkadot,
  getContractController: () => held.contract,
  getNFTEvmController: () => held.nftEvm,
};

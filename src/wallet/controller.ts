import type { ChainService } from "~/chains/chainService";
import { NonEVMChainId } from "~/core/chainIds";
import type { ChainServices, CrosschainController, GameClients, WalletServices } from "./services";

/** The services, filled in by `setupController.ts`. All other code uses the getters. */
export const held: Partial<ChainServices & WalletServices & GameClients & { crosschain: CrosschainController }> = {};

/** The chain services. Each getter returns undefined while its service does not exist. */
export const VYNController = {
  getWalletController: () => held.walletApp,
  getWalletVYNController: () => held.walletVYN,
  getWalletSolanaController: () => held.walletSolana,
  getWalletCardanoController: () => held.walletCardano,
  getWalletTronController: () => held.walletTron,
  getWalletPolkadotController: () => held.walletPolkadot,
  getContractController: () => held.contract,
  getNFTEvmController: () => held.nftEvm,
  getPivoraContractInApp: () => held.pivora,
  getPivoraVUZContractInApp: () => held.pivoraVUZ,

  // Agreed names that nothing in the app calls

  getEvmCrosschainController: () => held.crosschain,
};

const families: Partial<Record<number, keyof ChainServices>> = {
  [NonEVMChainId.VYC]: "walletVYN",
  [NonEVMChainId.TRON]: "walletTron",
  [NonEVMChainId.SOL]: "walletSolana",
  [NonEVMChainId.ADA]: "walletCardano",
  [NonEVMChainId.DOT]: "walletPolkadot",
};

/** The service of a chain, for what all of them can do. */
export const serviceOf = (chainId: number): ChainService | undefined => held[families[chainId] ?? "walletApp"];

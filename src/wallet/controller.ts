import { NonEVMChainId } from "~/core/chainIds";
import type { ChainService, ChainServices, CrosschainController, GameClients, WalletServices } from "./services";

/** What `setupController.ts` has made. Everyone else asks through the getters. */
export const held: Partial<ChainServices & WalletServices & GameClients & { crosschain: CrosschainController }> = {};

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
  getEvmCrosschainController: () => held.crosschain,
  getPivoraContractInApp: () => held.pivora,
  getPivoraVUZContractInApp: () => held.pivoraVUZ,
};

const families: Partial<Record<number, keyof ChainServices>> = {
  [NonEVMChainId.VYC]: "walletVYN",
  [NonEVMChainId.TRON]: "walletTron",
  [NonEVMChainId.SOL]: "walletSolana",
  [NonEVMChainId.ADA]: "walletCardano",
  [NonEVMChainId.DOT]: "walletPolkadot",
};

/** The service that a chain belongs to, for what all of them can do. */
export const serviceOf = (chainId: number): ChainService | undefined => held[families[chainId] ?? "walletApp"];

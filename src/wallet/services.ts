import type { IAppWalletCardano } from "~/chains/cardano/wallet";
import type { ChainReading, TokenMeta } from "~/chains/catalogue/types";
import type { PivoraClient, PivoraVUZClient } from "~/chains/evm/game/api";
import type { IAppNftEvm } from "~/chains/evm/nft";
import type { IAppContract } from "~/chains/evm/token";
import type { IAppWallet } from "~/chains/evm/wallet";
import type { IAppWalletPolkadot } from "~/chains/polkadot/wallet";
import type { IAppWalletSolana } from "~/chains/solana/wallet";
import type { IAppWalletTron } from "~/chains/tron/wallet";
import type { IAppWalletVYN } from "~/chains/vyn/wallet";
import type { CrosschainTransfer } from "~/store/evmCrosschain/state";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryPage, HistoryQuery } from "~/store/transaction/paging";
import type { WalletInfo } from "~/store/wallet/state";
import type { MemoService } from "./memos";

/** What the hub and the store's workflows ask of every chain service. */
export interface ChainService {
  /** Begins to connect to the network. Nobody waits for it. */
  initProviders(): unknown;
  /**
   * Takes the wallet's keys from the secure store; false when there are none. Keys that arrive after a later call of
   * this or of `forgetKeys` belong to a wallet that nobody wants any more: drop them.
   */
  connectProviderNetwork(wallet: WalletInfo): Promise<boolean>;
  /** Drops the connected wallet's keys, at once. */
  forgetKeys(): void;
  /**
   * The connected wallet's coin and tokens on a chain, for one request or the fewest that the chain allows.
   * "unreachable" means that no endpoint of the chain answers. Equal questions within two seconds are one.
   */
  readBalances(chainId: number, tokenIds: string[]): Promise<ChainReading | "unreachable" | "not-connected">;
  /**
   * A page of what has happened to a wallet's coin or token on a chain, newest first. The query names the wallet by its
   * EVM address, whatever the chain. Throws when the explorer does not tell.
   */
  readHistory(query: HistoryQuery): Promise<HistoryPage>;
  /** What a token says of itself; null when there is none at the address. For the families that have tokens. */
  getAssetMeta?(address: string): Promise<TokenMeta | null>;
  /** What a transaction has cost, in the chain's coin. For the families whose histories of tokens do not tell it. */
  findFee?(hash: string): Promise<string | undefined>;
  /** Finds out what has become of a transfer that an earlier run of the app left pending, or goes on following it. */
  settlePending(scope: TrackedTransactionScope, id: string): Promise<unknown>;
}

/** One service for each chain family, for the whole life of the app. A family that is built puts its own type here. */
export interface ChainServices {
  walletApp: IAppWallet;
  /** Keeps the memos of transfers on every chain, too. */
  walletVYN: IAppWalletVYN & ChainService & MemoService;
  walletSolana: IAppWalletSolana & ChainService;
  walletCardano: IAppWalletCardano & ChainService;
  walletTron: IAppWalletTron & ChainService;
  walletPolkadot: IAppWalletPolkadot & ChainService;
}

/** Made anew for each connected wallet, over the EVM service. */
export interface WalletServices {
  contract: IAppContract;
  nftEvm: IAppNftEvm;
}

/** The prediction games' contracts. `openGame` makes them when a game is first in front. */
export interface GameClients {
  pivora: PivoraClient;
  pivoraVUZ: PivoraVUZClient;
}

/** Transfers between chains. No build has such a service yet; whoever makes one puts it into the hub. */
export interface CrosschainController {
  isReady: boolean;
  getActiveTransactions(): Promise<CrosschainTransfer[]>;
  getHistoricalTransactions(): Promise<CrosschainTransfer[]>;
}

import type { IAppWalletCardano } from "~/chains/cardano/wallet";
import type { ChainReading, TokenAssetMeta } from "~/chains/catalogue/types";
import type { PivoraClient, PivoraVUZClient } from "~/chains/evm/game/api";
import type { IAppNftEvm } from "~/chains/evm/nft";
import type { IAppContract } from "~/chains/evm/token";
import type { IAppWallet } from "~/chains/evm/wallet";
import type { IAppWalletPolkadot } from "~/chains/polkadot/wallet";
import type { IAppWalletSolana } from "~/chains/solana/wallet";
import type { IAppWalletTron } from "~/chains/tron/wallet";
import type { IAppWalletVYN } from "~/chains/vyn/wallet";
import type { MemoService } from "~/payments/memos";
import type { CrosschainTransfer } from "~/store/evmCrosschain/state";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { WalletInfo } from "~/store/wallet/state";

/** What every chain service can do, for the hub and the store's workflows. */
export interface ChainService {
  /** Starts connecting to the network, without waiting for it. */
  initProviders(): unknown;
  /**
   * Reads the wallet's keys from the secure store; false when there are none. Must drop keys that arrive after a later
   * call of this or of `forgetKeys`: they belong to the earlier wallet.
   */
  connectProviderNetwork(wallet: WalletInfo): Promise<boolean>;
  /** Drops the connected wallet's keys, at once. */
  forgetKeys(): void;
  /**
   * The connected wallet's coin and tokens on a chain, with as few requests as possible, cached for two seconds.
   * "unreachable": no node of the chain answers.
   */
  readBalances(chainId: number, tokenIds: string[]): Promise<ChainReading | "unreachable" | "not-connected">;
  /**
   * A page of the history of a wallet's coin or token, newest first. The query names the wallet by its EVM address,
   * whatever the chain. Throws when the explorer does not answer.
   */
  readHistory(query: HistoryQuery): Promise<HistoryPage>;
  /** Name, symbol and decimals of a token; null when there is none at the address. Only for families with tokens. */
  getAssetMeta?(address: string): Promise<TokenAssetMeta | null>;
  /** The fee of a transaction, in the chain's coin. Only for families whose token histories lack it. */
  findFee?(hash: string): Promise<string | undefined>;
  /** Goes on with a transfer that was pending when the app ended: settles it, or follows it further. */
  resumePayment(scope: TrackedTransactionScope, id: string): Promise<unknown>;
}

/** One service for each chain family, created once. */
export interface ChainServices {
  walletApp: IAppWallet;
  /** Also stores the memos of transfers on all chains. */
  walletVYN: IAppWalletVYN & ChainService & MemoService;
  walletSolana: IAppWalletSolana & ChainService;
  walletCardano: IAppWalletCardano & ChainService;
  walletTron: IAppWalletTron & ChainService;
  walletPolkadot: IAppWalletPolkadot & ChainService;
}

/** Created anew for each connected wallet, on top of the EVM service. */
export interface WalletServices {
  contract: IAppContract;
  nftEvm: IAppNftEvm;
}

/** The prediction games' contracts. `openGame` creates them when a game is first opened. */
export interface GameClients {
  pivora: PivoraClient;
  pivoraVUZ: PivoraVUZClient;
}

/** Transfers between chains. There is no such service yet. */
export interface CrosschainController {
  isReady: boolean;
  getActiveTransactions(): Promise<CrosschainTransfer[]>;
  getHistoricalTransactions(): Promise<CrosschainTransfer[]>;
}

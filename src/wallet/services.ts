import type { IAppWalletCardano } from "~/chains/cardano/wallet";
import type { ChainService } from "~/chains/chainService";
import type { PivoraClient, PivoraVUZClient } from "~/chains/evm/game/api";
import type { IAppNftEvm } from "~/chains/evm/nft";
import type { IAppContract } from "~/chains/evm/token";
import type { IAppWallet } from "~/chains/evm/wallet";
import type { IAppWalletPolkadot } from "~/chains/polkadot/wallet";
import type { IAppWalletSolana } from "~/chains/solana/wallet";
import type { IAppWalletTron } from "~/chains/tron/wallet";
import type { IAppWalletVYN } from "~/chains/vyn/wallet";
import type { MemoService } from "~/payments/memos";
import type { CrosschainTransfer } from "~/store/dormant/evmCrosschain/state";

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

import type { IAppContract } from "~/chains/evm/token";
import type { IAppWallet } from "~/chains/evm/wallet";
import type { WalletInfo } from "~/store/wallet/state";

/** What the hub asks of every chain service. */
interface ChainService {
  /** Begins to connect to the network. Nobody waits for it. */
  initProviders(): unknown;
  /**
   * Takes the wallet's keys from the secure store; false when there are none. Keys that arrive after a later call of
   * this or of `forgetKeys` belong to a wallet that nobody wants any more: drop them.
   */
  connectProviderNetwork(wallet: WalletInfo): Promise<boolean>;
  /** Drops the connected wallet's keys, at once. */
  forgetKeys(): void;
}

/** The VYN chain also keeps the memos of transfers on every chain. */
interface MemoService extends ChainService {
  createMemo(chainId: number, hash: string, memo: string, from: string, to: string): unknown;
  /** As it is stored: encrypted for the two addresses. */
  getMemo(chainId: number, hash: string): Promise<{ content: string } | null>;
}

/** One service for each chain family, for the whole life of the app. A family that is built puts its own type here. */
export interface ChainServices {
  walletApp: IAppWallet;
  walletVYN: MemoService;
  walletSolana: ChainService;
  walletCardano: ChainService;
  walletTron: ChainService;
  walletPolkadot: ChainService;
}

/** Made anew for each connected wallet, over the EVM service. */
export interface WalletServices {
  contract: IAppContract;
  nftEvm: object;
}

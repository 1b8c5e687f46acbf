import type { ChainReading, TokenAssetMeta } from "~/chains/catalogue/types";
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

import type { buildConfig } from "~/platform/config";
import type { ChainExplorerConfig, ChainRecord, ChainType, CurrencyInfo, SmartContractRecord } from "./types";

/** A default token. Its id ends in the checksummed address: one that is listed in another form names its id. */
export type ListedToken = Pick<SmartContractRecord, "symbol" | "name" | "address" | "url"> & {
  decimal: number;
} & Partial<SmartContractRecord>;

/** How an EVM chain is named and labelled. */
export interface EvmLabels {
  title: string;
  shortName: string;
  /** On the sheet of a page's request. */
  chainName: string;
  /** The letters before "20" and "721". */
  standard?: string;
  hasNftLabels?: boolean;
}

export type ListedLabels = Pick<ChainExplorerConfig, "title" | "shortName" | "tokenStandard" | "nftStandard">;

/**
 * All that the app knows of a chain. Each has a file of its own in `chains/`; the lists that the app reads are composed
 * from these records, and what is missing here leaves the chain out of that list.
 */
export interface Chain {
  /** The wallet's own id. */
  id: number;
  /** The id that nodes and pages know, where it is another one. */
  networkId?: number;
  /** The family; "evm" unless something else stands here. */
  type?: ChainType;
  /** How each network of the app lists the chain. A build that knows none of its nodes lacks it. */
  mainet?: Omit<ChainRecord, "chainId" | "type" | "contracts">;
  testnet?: Omit<ChainRecord, "chainId" | "type" | "contracts">;
  /** Whether a new wallet shows it. */
  isOnAtFirst?: boolean;
  coin?: Omit<CurrencyInfo, "chainId">;
  /** The token that stands for the coin in swaps. */
  wrappedCoin?: Omit<CurrencyInfo, "chainId">;
  /** Of its badge. */
  color?: string;
  /** What the app calls it among the markets for swaps. What each of them calls it stands in `swapMarkets.ts`. */
  swapName?: string;
  /** A node that keeps a transaction private until it is in a block, so that no one can profit from it. */
  privateNode?: string;
  /** The number under which the VYN chain keeps this chain's transfer memos. */
  memoId?: number;
  /** On a rollup that charges for the data on Ethereum beside the gas: the contract that names the price. */
  dataFeeContract?: string;
  /** The name by which the indexer knows it, which finds the tokens that a wallet holds. */
  indexerName?: string;
  /** Its name in the reports of how the app is used. */
  reportName?: string;
  /** The name by which the look-up of NFTs knows it. */
  nftName?: string;
  /** Where to turn when its node fails: first one of our own, then a public one. All are build settings. */
  furtherNodes?: { own: string[]; public: string[] };
  /** Public nodes of a chain without `furtherNodes`. They are asked for a second opinion alone. */
  witnesses?: string[];
  /** The build setting without which nobody tells its balances, and the one for its history. */
  balanceKey?: keyof typeof buildConfig;
  historyKey?: keyof typeof buildConfig;
  /** In pickers and on sheets. Chains of other families write down what these read. */
  labels?: EvmLabels | ListedLabels;
  /** Where its explorer shows a transaction, below the address of its first page; "tx/" unless something else stands here. */
  transactionPath?: string;
  /** Where its explorer answers questions about accounts. `account` names the settings that hold the keys. */
  explorerApi?: { url: string; account?: ExplorerAccount; keys?: string[] };
  /**
   * The default tokens, which a new wallet shows, as long as `tokens.ts` lists the chain. An installed app has stored its
   * own: a migration has to bring it a new one, in `store/migrations.ts`.
   */
  tokens?: ListedToken[];
  /** The maker's token on this chain; "" where this build does not know its contract. */
  makersToken?: string;
  /** The contract that bundles calls, where it is not at its usual address. */
  multicall?: `0x${string}`;
  /** Finds the owners of .eth names. */
  ensResolver?: `0x${string}`;
}

/** A chain on which the app also swaps, takes NFTs in, finds allowances and serves pages: all that these need of it. */
export type MainEvmChain = Chain &
  Required<Pick<Chain, "mainet" | "coin" | "wrappedCoin" | "color" | "swapName" | "explorerApi">> & {
    labels: EvmLabels;
  };

export type ExplorerAccount =
  "ETHERSCAN" | "BSCSCAN" | "POLYGONSCAN" | "ARBISCAN" | "OPETHERSCAN" | "CRONOSCAN" | "FTMSCAN" | "SNOWTRACE";

export type Network = "mainet" | "testnet";

export type ChainType = "evm" | "solana" | "cardano" | "polkadot" | "tron" | "vyn-chain";

/** What a chain service answers when it reads the native coin. */
export interface ChainBalance {
  /** Decimal text in whole coins. */
  balance: string;
  symbol: string;
  chainId: number;
  coin_id: string;
  token_id: string;
}

/** What a chain says that a wallet holds. */
export interface ChainReading {
  /** The wallet's EVM address. By now another one may be the main wallet. */
  wallet: string;
  coin: ChainBalance;
  /** By token id. A token that did not answer is missing, and keeps the balance it had. */
  tokens: Record<string, { balance: string }>;
}

export interface ChainRecord {
  name: string;
  /** Also the chain's identity: wallets list the chains they hide by it, so no two records of a network share one. */
  rpcUrl: string;
  chainId: number;
  symbol: string;
  /** SLIP-44 number as text; the VYN chain holds a whole price id here instead. See `nativeCoinId`. */
  coin_type: string;
  token_type: string;
  /** Ends in "/", or is empty when the chain has no explorer. */
  explorerUrl: string;
  contracts: never[];
  protocol: string;
  type: ChainType;
}

export interface SmartContractRecord {
  /** Chain id, "_" and the address; EVM addresses in their EIP-55 form. */
  id: string;
  address: string;
  /** Test tokens only: the token on a main network whose price this one takes. */
  addressGetPrice?: string;
  symbol: string;
  name: string;
  /** Decimal text in whole tokens. */
  balance?: string;
  description: string;
  url: string;
  price?: string;
  chainId: number;
  /** Missing until the token's own chain has told it. */
  decimal?: number;
  logo?: string;
  /** Price id: a record has one of the two. */
  coin_id?: string;
  token_id?: string;
}

/** What a token's own chain says of it, as the record that the wallet keeps. */
export type TokenAssetMeta = Pick<SmartContractRecord, "id" | "address" | "symbol" | "chainId"> & {
  decimal: number;
} & Partial<Pick<SmartContractRecord, "name" | "token_id" | "logo">>;

export interface CurrencyInfo {
  name: string;
  symbol: string;
  /** A token's contract or mint; for a native coin a short name such as "eth" that stands in its place. */
  address: string;
  chainId: number;
  decimals: number;
  /** A web address, or the name of a picture of the app ("crypto/eth.png"). */
  logoURI?: string;
}

/** How a chain is named and labelled, and where its pages are. */
export interface ChainExplorerConfig {
  id: string;
  title: string;
  shortName: string;
  chainId: number;
  /** What a page or wallet asks for to add the chain. */
  providerParams: {
    chainId: string;
    chainName: string;
    rpcUrls: string[];
    nativeCurrency: { name: string; symbol: string; decimals: number };
    blockExplorerUrls: string[];
  }[];
  /** Page templates below the explorer's url; an empty one means there is no such page. */
  explorer: {
    name: string;
    url: string;
    icon: string;
    blockPath: string;
    addressPath: string;
    contractPath: string;
    contract0Path: string;
    transactionPath: string;
  };
  optionalBridgeUrls?: string[];
  tokenStandard: string;
  nftStandard?: Record<string, string>;
  /** How much of the chain's coin to keep for fees. */
  minForGas?: string;
}

// Agreed names that nothing in the app calls

/** By the `rpcUrl` of each chain's record. */
export type ChainBalanceMap = Record<string, ChainBalance>;

export interface ChainRecordV2 {
  name: string;
  rpcUrl: string;
  chainId: number;
  symbol: string;
  /** "c" and the SLIP-44 number: the native coin's price, logo and balance id. */
  coin_type: string;
  explorerUrl: string;
  tokenStandard: string;
  decimals: number;
}

export interface ChainProviderConfig {
  chainId: number;
  rpcUrl: string;
  fallbackRpcUrl: string[];
  apiKeys: string[];
}

export interface ContractRecordV3 {
  address: string;
  chainId: number;
  decimal: number;
  description: string;
  /** Chain id, "_t" and the address in lower case, base58 addresses included: never read the address from it. */
  id: string;
  logo?: string;
  name: string;
  symbol: string;
  token_id: string;
  url: string;
}

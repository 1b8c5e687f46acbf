import type { Abi, Hex, PublicClient } from "viem";

/** What a transaction should do. What is left out is asked of the chain. */
export interface EvmRequest {
  to?: string;
  value?: bigint;
  data?: Hex;
  /** Instead of `data`: a call of the contract at `to`. */
  call?: { abi: Abi; functionName: string; args?: readonly unknown[] };
  /** A limit, margin included. */
  gasLimit?: bigint;
  /** A legacy price for each unit of gas; 0 is a price. Without one the chain's own suggestion is taken. */
  gasPrice?: bigint;
  /** At a higher price nothing is signed. */
  maxGasPrice?: bigint;
  nonce?: number;
}

export interface SignedTransaction {
  /** Known before anybody has been asked to carry it out. */
  hash: Hex;
  raw: Hex;
  from: string;
  /** The wallet's own id of the chain. */
  chainId: number;
  nonce: number;
}

export interface TransferOptions {
  /** Stored on the VYN chain once the transfer has succeeded. */
  memo?: string;
  /** In wei, as a whole number; "" is none. */
  gasPrice?: string;
  /** The price behind the fee that the person was shown. When it has become many times as much, nothing is sent. */
  shownGasPrice?: string;
  /** The gas limit behind that fee, margin included: no more than this is ever signed. */
  shownGas?: bigint;
  /** The token's contract; without one it is the chain's coin. */
  tokenAddress?: string;
  symbol?: string;
  /** The account that the person was shown. When another wallet is connected by now, nothing is sent. */
  from?: string;
}

/** One endpoint of a chain; `EvmProvider` is the only kind. */
export interface Endpoint {
  chainId: number;
  url: string;
  client(): Promise<PublicClient>;
  uncheckedClient(): Promise<PublicClient>;
  check(networkId: number | bigint): void;
}

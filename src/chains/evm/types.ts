import type { Abi, Hex, PublicClient } from "viem";
import type { PaymentOptions } from "~/wallet/payments";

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

export interface TransferOptions extends PaymentOptions {
  /** In wei, as a whole number; "" is none. */
  gasPrice?: string;
  /** The price behind the fee that the person was shown. When it has become many times as much, nothing is sent. */
  shownGasPrice?: string;
  /** The gas limit behind that fee, margin included: no more than this is ever signed. */
  shownGas?: bigint;
}

/** One endpoint of a chain; `EvmProvider` is the only kind. */
export interface Endpoint {
  chainId: number;
  url: string;
  client(): Promise<PublicClient>;
  uncheckedClient(): Promise<PublicClient>;
  check(networkId: number | bigint): void;
}

import type { Abi, Hex, PublicClient } from "viem";
import type { Agreed, PaymentOptions } from "~/wallet/payments";

/** What a transaction should do. What is left out is asked of the chain. */
export interface EvmRequest {
  to?: string;
  value?: bigint;
  data?: Hex;
  /** Instead of `data`: a call of the contract at `to`. */
  call?: { abi: Abi; functionName: string; args?: readonly unknown[] };
  /** A limit, margin included. Without one it is estimated. */
  gasLimit?: bigint;
  /** A legacy price for each unit of gas; 0 is a price. Without one it is the price of the moment. */
  gasPrice?: bigint;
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
  /** In wei: the whole fee that it may take, as text. The person has agreed to it. */
  fee?: string;
}

/** What a transaction takes, as a sheet shows it. */
export interface Quote {
  /** Margin included. */
  gasLimit: bigint;
  gasPrice: bigint;
  /** In wei: the whole of it, with what a rollup takes for its data. */
  fee: bigint;
}

export interface TransferOptions extends Omit<PaymentOptions, keyof Agreed>, Agreed {
  /** In wei, as a whole number; "" is none. Without one it is the price of the moment. */
  gasPrice?: string;
}

/** One endpoint of a chain; `EvmProvider` is the only kind. */
export interface Endpoint {
  chainId: number;
  url: string;
  client(): Promise<PublicClient>;
  uncheckedClient(): Promise<PublicClient>;
  check(networkId: number | bigint): void;
}

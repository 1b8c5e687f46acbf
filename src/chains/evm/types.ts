import type { Abi, Hex, PublicClient } from "viem";
import type { AgreedPayment } from "~/payments/types";
import type { Note } from "~/store/journal";

/** What a transaction should do. Missing fields are read from the chain. */
export interface EvmRequest {
  to?: string;
  value?: bigint;
  data?: Hex;
  /** Instead of `data`: a call of the contract at `to`. */
  call?: { abi: Abi; functionName: string; args?: readonly unknown[] };
  /** Margin included. Estimated when missing. */
  gasLimit?: bigint;
  /** In wei for each unit of gas; 0 is a valid price. Without one it is read from the chain. */
  gasPrice?: bigint;
  /**
   * What a unit of gas cost when the user was shown the fee. To be named where that fee covers another transaction as well, or
   * for a new quote; otherwise it follows from the fee.
   */
  shownPrice?: bigint;
  /** What the account can pay for a unit of gas, where that is hardly enough: see `withinMeans`. */
  mostPrice?: bigint;
  nonce?: number;
  /** In milliseconds: afterwards it is neither signed nor offered to a node again. */
  expiresAt?: number;
}

export interface SignedTransaction {
  /** Computed from the signed bytes, so it is known before the broadcast. */
  hash: Hex;
  raw: Hex;
  from: string;
  /** The wallet's own id of the chain. */
  chainId: number;
  nonce: number;
  /** In wei, as text: the most that the whole fee may be, as the user has agreed. */
  fee?: string;
  /** As in `EvmRequest`. */
  expiresAt?: number;
}

/** Makes a caller's own note of a transaction, which is stored in the same step as the signed bytes. The caller removes it. */
export type NoteOf = (signed: SignedTransaction) => Note;

/** What a transaction costs, to be shown before it is confirmed. */
export interface Quote {
  /** Margin included. */
  gasLimit: bigint;
  gasPrice: bigint;
  /** In wei: the whole fee, with what a rollup charges for data. */
  fee: bigint;
  /** What the newest block asks for a unit of gas. */
  blockPrice?: bigint;
  /** As in `EvmRequest`. */
  mostPrice?: bigint;
}

export interface TransferOptions extends AgreedPayment {
  /** In wei, as a whole number. When empty, as the app leaves it, it is read from the chain. */
  gasPrice?: string;
}

/** What `EvmProvider`, a node of a chain, offers to the tools that it loads itself. */
export interface EvmNode {
  chainId: number;
  url: string;
  client(): Promise<PublicClient>;
  uncheckedClient(): Promise<PublicClient>;
  check(networkId: number | bigint): void;
}

import type { ChainRecord } from "~/chains/catalogue/types";
import type { SendResult } from "~/payments/refusal";

/** A coin or token, as the pickers and the detail screen pass it on. */
export interface SentAsset {
  chainId: number;
  symbol: string;
  chain?: Pick<ChainRecord, "chainId" | "protocol" | "name" | "type">;
  /** Missing or empty for the chain's own coin, like `address`. */
  id?: string;
  address?: string;
  decimal?: number;
  balance?: string;
  price?: { price?: number | string };
}

/** A payment that is about to be made. Amounts are decimal texts. */
export interface Order {
  asset: SentAsset;
  /** The wallet's own address on the chain. */
  from: string;
  to: string;
  amount: string;
}

/** The fee of one payment, and the function that makes exactly this payment. */
export interface PaymentQuote {
  /** In the chain's own coin. */
  fee: string;
  /** Throws `FeeHasRisen` when the fee is far above `shownFee` by now. */
  pay(shownFee: string | undefined): Promise<SendResult>;
}

/** What is known of fee and limits while the form is still being filled in. */
export interface PaymentLimits {
  /** An estimate, in the chain's own coin. */
  fee: string;
  /** The most that can be paid in the chain's own coin. Missing where only the fee has to stay. */
  most?: string;
  /** What every account must keep of the chain's own coin. */
  keep?: string;
  /** The least that this receiver can be paid. */
  least?: string;
}

/** How money is sent on the chains of one family. All functions throw when the chain does not answer. */
export interface SendFamily {
  /**
   * The group that says why an account must keep something, and why a new one must get something. Without one, such an
   * amount is reported like any that is too large or too small.
   */
  minimumTexts?: "sendTokenSolanaChainScreen" | "sendTokenPolkadotChainScreen";
  /** The largest amount is cut to so many decimals: the rest leaves room for a higher fee. */
  mostDecimals?: number;
  /** Whether this is an address at which the money could be spent again. */
  isReceiver(text: string, order: { asset: Pick<SentAsset, "address">; from: string }): boolean;
  /** For the families whose accounts have names. */
  names?: {
    isName(text: string): boolean;
    /** Undefined when the name has no address. `anew`: without the cache, and throwing when nobody answers. */
    findAddress(name: string, chainId: number, anew?: boolean): Promise<string | undefined>;
    findName(address: string, chainId: number): Promise<string | undefined>;
  };
  /** `to` is empty until a receiver is entered; `balance` is the wallet's balance of the asset. */
  readLimits(order: Omit<Order, "amount"> & { balance: string }): Promise<PaymentLimits>;
  /** Throws when the chain would refuse the payment. */
  quote(order: Order): Promise<PaymentQuote>;
}

/** Services answer null or undefined when a figure cannot be read: it must not count as 0. */
export function required<Answer>(answer: Answer | null | undefined): Answer {
  if (answer === null || answer === undefined) throw new Error("The chain does not tell");
  return answer;
}

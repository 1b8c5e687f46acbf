import type { ChainRecord } from "~/chains/catalogue/types";
import type { SendResult } from "~/wallet/payments";

/** A coin or token, as the pickers and the detail screen hand it over. */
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

/** A payment that somebody is about to make. Amounts are decimal texts. */
export interface Order {
  asset: SentAsset;
  /** The wallet's own address on the chain. */
  from: string;
  to: string;
  amount: string;
}

/** The price of one payment, and the way to make that very payment. */
export interface PaymentQuote {
  /** In the chain's own coin. */
  fee: string;
  /** Throws `FeeHasRisen` when it costs far more by now than `shownFee`. */
  pay(shownFee: string | undefined): Promise<SendResult>;
}

/** What a chain tells while the form is still being filled in. */
export interface Outlook {
  /** What a payment costs about, in the chain's own coin. */
  fee: string;
  /** The most that can be paid in the chain's own coin. Missing where only the fee has to stay. */
  most?: string;
  /** What every account must keep of the chain's own coin. */
  keep?: string;
  /** The least that this receiver can be paid. */
  least?: string;
}

/** How money is sent on the chains of one family. Questions that are not answered throw. */
export interface SendFamily {
  /** The group with the texts that say why the chain refuses a payment. */
  texts?: "sendTokenSolanaChainScreen" | "sendTokenPolkadotChainScreen";
  /** After how many decimals the largest amount is cut: what is left over makes room for a fee that rises. */
  mostDecimals?: number;
  /** Whether somebody can be paid there who would have the money then. */
  isReceiver(text: string, order: { asset: Pick<SentAsset, "address">; from: string }): boolean;
  /** For the families whose accounts have names. */
  names?: {
    isName(text: string): boolean;
    /** `anew`: what was found a while ago does not count. */
    findAddress(name: string, chainId: number, anew?: boolean): Promise<string | undefined>;
    findName(address: string, chainId: number): Promise<string | undefined>;
  };
  /** `to` is empty while nobody is named, and `balance` is what there is of the asset. */
  look(order: Omit<Order, "amount"> & { balance: string }): Promise<Outlook>;
  /** Throws when the chain would not carry the payment out. */
  quote(order: Order): Promise<PaymentQuote>;
}

/** Whatever a service could not find out is no figure. */
export function required<Answer>(answer: Answer | null | undefined): Answer {
  if (answer === null || answer === undefined) throw new Error("The chain does not tell");
  return answer;
}

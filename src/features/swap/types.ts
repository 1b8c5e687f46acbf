import type { PublicClient } from "viem";
import type { MarketType } from "~/chains/catalogue/swapMarkets";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { Note } from "~/store/journal";

/** What a market gets to know besides chain, tokens and amount. */
export interface SwapQuoteOptions {
  /** The wallet that pays and receives; "" without one. */
  userAddress: string;
  /** In percent: "0.5". */
  slippage: string;
  /** An exact amount to receive, in base units; "" or "0": sell exactly what is paid. */
  amountOut: string;
  /** The wallet's own fee, in hundredths of a percent of what is paid. */
  feeAmount: string;
  fromToken: { decimals: number };
  toToken: { decimals: number };
  /** Reads the chain: `await provider.client()`. */
  client: PublicClient;
  /** Asks whichever of the chain's nodes answers for the price of gas. Without it the client is asked. */
  readGasPrice?: () => Promise<bigint | undefined>;
  /** "quote" only asks what a rate would be, and of one market alone. */
  type: "swap" | "quote";
  /** Set by the aggregator, for the markets that want one. */
  apiKey?: string;
  /** Cancels the open requests. */
  signal?: AbortSignal;
  /** Called with the routes so far, best first, each time that a market has answered. */
  onRoutes?: (routes: SwapQuote[]) => void;
}

/** What is sent to swap by a route. */
export interface RawQuote {
  from?: string;
  to?: string;
  data?: string;
  /** The wei that go with it, as a whole number; "0" for none. */
  value: string;
}

/** A market's route. Amounts are whole numbers of base units, as text. */
export interface SwapQuote {
  /** A list holds one route of each market at most. */
  type: MarketType;
  amountReturned: string;
  amountIn: string;
  /** An agreed name with two meanings: units of gas in a market's answer, the fee in wei in a list of routes. 0: unknown. */
  estimatedGas: bigint;
  /** In wei: the price of gas in that fee; added by the aggregator. Missing while it is read, and 0 when no node tells. */
  gasPrice?: bigint;
  /** The address that the market wants approved. `spenderOf` decides which one is. */
  tokenApprovalAddress?: string;
  rawQuote: RawQuote;
  logo: string;
  /** In percent. */
  priceImpact?: number;
  /** How much is received for each one that is paid, in whole tokens. For display only. */
  price: number;
  invertPrice: number;
  /** Dollars with two decimals; added by the aggregator. */
  feeUsd?: string;
  amountInUsd?: string;
  amountOutUsd?: string;
}

export type ErrorCode =
  "NoRoute" | "ChainNotSupportSwap" | "SlippageTooLow" | "SlippageTooHigh" | "Duplicate Token" | "Timeout";

/** A market's answer when it has no route. */
export interface SwapQuoteFailure {
  type: MarketType;
  errorCode: ErrorCode;
  message: string;
}

/** `chainName` is the swap markets' name of a chain. Tokens are given by address, the chain's coin as `AddressZero`. */
export type SwapRequest = [
  chainName: string,
  fromAddress: string,
  toAddress: string,
  /** In base units, as text. */
  amountIn: string,
  options: SwapQuoteOptions,
];

export interface Market {
  /** Always answers in time, and never throws. */
  getQuote(...request: SwapRequest): Promise<SwapQuote | SwapQuoteFailure>;
}

/** A route with its whole cost, as the user sees it. */
export interface ShownRoute extends SwapQuote {
  /** In wei, with the allowance and what a rollup takes for the data. 0: unknown. `feeUsd` is its worth. */
  wholeFee: bigint;
}

/** A swap as the confirm sheet shows it, from the moment that the sheet opens. Nothing changes in it afterwards. */
export interface SwapOrder {
  chainId: number;
  /** The account that pays and receives. */
  wallet: string;
  route: ShownRoute;
  from: TokenListToken;
  to: TokenListToken;
  /** What is paid, in whole tokens. */
  amount: string;
  /** In percent. */
  slippage: number;
  /** In minutes, from the moment when the sheet opened. */
  expiry: number;
  /** The end of that, in milliseconds: a swap that could not leave by then does not leave any more. */
  expiresAt: number;
  /** Whether to send it only to the chain's protected node, if there is one. */
  isProtected: boolean;
}

/** What is remembered of a swap until it is over. */
export interface SwapInfo {
  chainId: number;
  wallet: string;
  from: TokenListToken;
  to: TokenListToken;
  /** When it was confirmed. */
  at: number;
}

/** In the journal, once a node may have the swap. The id is the transaction's hash. */
export interface SwapNote extends Note, SwapInfo {
  kind: "swap";
  event: Record<string, unknown>;
}

import { BigNumber } from "bignumber.js";
import type { MarketType } from "~/chains/catalogue/swapMarkets";
import { formatBigIntNumber, readDecimal } from "~/core/amounts";
import { sleeper } from "~/core/async";
import { AddressZero, getCheckSumAddress } from "~/core/evmAddress";
import { type ApiResponse, createClient } from "~/services/http";
import { failureOf, NoRoute, SwapError, Timeout } from "../errors";
import { CoinTypeByChain } from "../networks";
import { MARKET_TIMEOUT } from "../timeLimits";
import type { Market, SwapQuote, SwapQuoteFailure, SwapRequest } from "../types";

export const api = createClient();

/** How the markets write a chain's coin. */
const COIN = "0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE";
export const tokenOrCoin = (address: string) => (address === AddressZero ? COIN : address);

/** A market that has not answered by then has no route. */
export async function timeoutFindRoute(type: MarketType, milliseconds = MARKET_TIMEOUT): Promise<SwapQuoteFailure> {
  await sleeper(milliseconds);
  return failureOf(type, new Timeout());
}

/** Every error of a market means that it has no route: the others must not fail with it. */
export function marketOf(
  type: MarketType,
  find: (...request: SwapRequest) => Promise<Omit<SwapQuote, "type">>,
  Fault: new () => SwapError = NoRoute,
): Market {
  const ask = async (request: SwapRequest) => {
    try {
      return { type, ...(await find(...request)) };
    } catch (error) {
      return failureOf(type, error instanceof SwapError ? error : new Fault());
    }
  };
  return { getQuote: (...request) => Promise.race([ask(request), timeoutFindRoute(type)]) };
}

/** The body of a good answer. Throws for any other one. */
export async function answerOf(asking: Promise<ApiResponse<unknown>>) {
  const { ok, data } = await asking;
  if (!ok || !data) throw new NoRoute();
  // biome-ignore lint/suspicious/noExplicitAny: each market has a form of its own, and the aggregator checks what comes out.
  return data as any;
}

/** Slippage for the markets that count in hundredths of a percent: "0.07" → "7". Never more than the user allows. */
export const basisPoints = (slippage: string) =>
  readDecimal(slippage)?.times(100).toFixed(0, BigNumber.ROUND_DOWN) ?? "0";

export const isExactOutput = (amountOut: string) => Boolean(amountOut) && amountOut !== "0";

/** How much of one token comes for one of the other, in both directions. */
export function rate(bought: string, boughtDecimals: number, paid: string, paidDecimals: number) {
  const price = formatBigIntNumber(bought, boughtDecimals) / formatBigIntNumber(paid, paidDecimals);
  return { price, invertPrice: 1 / price };
}

/** The loss in percent of the paid dollars. NaN when the market does not report it. */
export const impactOf = (paidUsd?: string, boughtUsd?: string) =>
  ((Number(paidUsd ?? 0) - Number(boughtUsd)) * 100) / Number(paidUsd ?? 1);

/** Under which id the market data prices a token; "" where it does not know the chain. */
export function getTicketPrice(address: string, chainName: string): string {
  const coin = CoinTypeByChain[chainName];
  if (!coin) return "";
  return address === AddressZero ? coin : `${coin}_t${getCheckSumAddress(address)}`;
}

// Agreed names that nothing in the app calls

/** Slippage in each market's own unit. */
export const getSlippageByAggregator = (type: string, slippage: number) =>
  ["1inch", "0x", "kyber"].includes(type) ? slippage : slippage / 100;

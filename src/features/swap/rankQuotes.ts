import { BigNumber } from "bignumber.js";
import { AddressZero, checkIsAddress } from "~/core/evmAddress";
import { isExactOutput } from "./markets/market";
import { isForeignRoute } from "./routeContracts";
import type { SwapQuote, SwapQuoteFailure, SwapQuoteOptions, SwapRequest } from "./types";

/** What a unit of gas costs, and the decimals of the coin that pays for it. */
export interface GasPrice {
  /** Missing while it is read, and 0 when no node tells. */
  price?: bigint;
  decimals: number;
}

/** In dollars; 0 for what has no price. */
export interface Prices {
  coin: number;
  from: number;
  to: number;
}

/** The quotes that the user can choose from, best first. */
export const rankQuotes = (
  answers: (SwapQuote | SwapQuoteFailure | undefined)[],
  request: SwapRequest,
  gas: GasPrice,
  prices: Prices,
): SwapQuote[] =>
  answers
    .filter((answer) => isRoute(answer, request))
    .map((route) => withCosts(route, request[4], gas, prices))
    .sort(compare);

const isWhole = (amount: unknown) => /^\d+$/.test(String(amount));

/** Whether a market has answered with something that does what was asked, and no more. */
function isRoute(
  answer: SwapQuote | SwapQuoteFailure | undefined,
  [, fromAddress, , amountIn, { amountOut }]: SwapRequest,
): answer is SwapQuote {
  if (!answer || "errorCode" in answer || !answer.tokenApprovalAddress) return false;
  const { to = "", data = "", value } = answer.rawQuote;
  if (!isWhole(answer.amountReturned) || !BigInt(answer.amountReturned) || !isWhole(value)) return false;
  if (isForeignRoute(answer)) return false;
  if (!checkIsAddress(to) || !/^0x([\da-f]{2})+$/i.test(data)) return false;
  if (!isExactOutput(amountOut) && String(answer.amountIn) !== amountIn) return false;
  const coins = fromAddress === AddressZero ? BigInt(answer.amountIn) : 0n;
  return BigInt(value) <= coins;
}

const worth = (units: string | bigint, decimals: number, price: number) =>
  new BigNumber(String(units)).shiftedBy(-decimals).times(price);

function withCosts(
  { amountIn, amountReturned, ...route }: SwapQuote,
  { fromToken, toToken }: SwapQuoteOptions,
  gas: GasPrice,
  prices: Prices,
): SwapQuote {
  const estimatedGas = route.estimatedGas * (gas.price ?? 0n);
  const paid = worth(amountIn, fromToken.decimals, prices.from);
  const bought = worth(amountReturned, toToken.decimals, prices.to);
  return {
    ...route,
    amountIn: String(amountIn),
    amountReturned: String(amountReturned),
    estimatedGas,
    gasPrice: gas.price,
    priceImpact: route.priceImpact || bought.div(paid).times(100).minus(100).abs().toNumber(),
    feeUsd: worth(estimatedGas, gas.decimals, prices.coin).toFixed(2),
    amountInUsd: paid.toFixed(2),
    amountOutUsd: bought.toFixed(2),
  };
}

/** More is better. Of equal amounts the cheaper way wins, and one whose costs are unknown comes last. */
function compare(a: SwapQuote, b: SwapQuote): number {
  const [gainA, gainB] = [BigInt(a.amountReturned), BigInt(b.amountReturned)];
  if (gainA !== gainB) return gainA > gainB ? -1 : 1;
  if (!a.estimatedGas || !b.estimatedGas) return Number(!a.estimatedGas) - Number(!b.estimatedGas);
  return Number(a.estimatedGas > b.estimatedGas) - Number(a.estimatedGas < b.estimatedGas);
}

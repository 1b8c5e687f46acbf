import { BigNumber } from "bignumber.js";
import {
  formatBigNumber,
  formatNumberic,
  formatNumbericWithDecimals,
  formatRounded,
  readDecimal,
} from "~/core/amounts";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { ShownRoute, SwapQuote } from "~/features/swap/types";

/** What the user gets by a route, in whole tokens. */
export const received = (route: SwapQuote, { decimals }: TokenListToken) =>
  formatBigNumber(route.amountReturned, decimals);

/** The least that a swap may give: below that, it does not happen. */
export function leastReceived(route: SwapQuote, token: TokenListToken, slippage: number): string {
  const kept = new BigNumber(100).minus(slippage).dividedBy(100);
  const units = new BigNumber(route.amountReturned).times(kept).integerValue(BigNumber.ROUND_DOWN);
  return formatBigNumber(units.toFixed(), token.decimals);
}

/** "1 ETH ~ 3,200 USDT", or the other way round. */
export function rateText(
  { price, invertPrice }: SwapQuote,
  { from, to }: { from: string; to: string },
  isInverted: boolean,
) {
  const [one, other, count] = isInverted ? [to, from, invertPrice] : [from, to, price];
  return `1 ${one.toUpperCase()} ~ ${shortFigure(count)} ${other.toUpperCase()}`;
}

/** Four significant digits: "3,200.12", "0.0003125". */
const shortFigure = (figure: number) =>
  figure >= 1 ? formatRounded(figure, 4) : formatNumberic(readDecimal(figure)?.precision(4).toFixed());

/** An amount in dollars. A dash for 0, which stands for an unknown price. */
export const worthText = (usd?: string) => (Number(usd) ? formatNumbericWithDecimals(usd, 2) : "---");

/** Adds what comes on top of the market's fee, in wei. Where one of the two is not known, neither is the whole. */
export function withAddedFee(route: SwapQuote, addedFee: bigint | null): ShownRoute {
  const marketFee = route.estimatedGas;
  if (addedFee === 0n || !marketFee) return { ...route, wholeFee: marketFee };
  if (addedFee === null) return { ...route, wholeFee: 0n, feeUsd: undefined };
  const wholeFee = marketFee + addedFee;
  const share = new BigNumber(String(wholeFee)).div(String(marketFee));
  return { ...route, wholeFee, feeUsd: share.times(route.feeUsd ?? 0).toFixed(2) };
}

/** A fee in the chain's coin and in dollars. An unknown one is a dash, not 0. */
export function feeText(fee: bigint, feeUsd?: string, coin?: TokenListToken): string {
  if (!fee || !coin) return "–";
  const coins = formatNumbericWithDecimals(formatBigNumber(fee, coin.decimals), 6, BigNumber.ROUND_UP);
  return `${coins} ${coin.symbol}${Number(feeUsd) ? ` (~$${feeUsd})` : ""}`;
}

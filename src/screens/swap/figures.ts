import { BigNumber } from "bignumber.js";
import {
  formatBigNumber,
  formatNumberic,
  formatNumbericWithDecimals,
  formatRounded,
  readDecimal,
} from "~/core/amounts";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { SwapQuote } from "~/features/swap/types";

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

/** A route with what comes on top of its market's fee, in wei. Where that is not known, neither is the whole. */
export function withExtraFee(route: SwapQuote, fee: bigint | null): SwapQuote {
  if (fee === 0n || !route.estimatedGas) return route;
  if (fee === null) return { ...route, estimatedGas: 0n, feeUsd: undefined };
  const estimatedGas = route.estimatedGas + fee;
  const share = new BigNumber(String(estimatedGas)).div(String(route.estimatedGas));
  return { ...route, estimatedGas, feeUsd: share.times(route.feeUsd ?? 0).toFixed(2) };
}

/** A route's cost in the chain's coin and in dollars. An unknown cost is a dash, not 0. */
export function feeText({ estimatedGas, feeUsd }: SwapQuote, coin?: TokenListToken): string {
  if (!estimatedGas || !coin) return "–";
  const fee = formatNumbericWithDecimals(formatBigNumber(estimatedGas, coin.decimals), 6, BigNumber.ROUND_UP);
  return `${fee} ${coin.symbol}${Number(feeUsd) ? ` (~$${feeUsd})` : ""}`;
}

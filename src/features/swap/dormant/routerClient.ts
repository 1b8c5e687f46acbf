/*
 * Asks KyberSwap for a route in three generations of its interface and brings the answers into one
 * result shape. Each call checks the question, converts the amount to base units, sends the query
 * and then tells a failed request from a route that pays nothing. Failures are returned in `error`
 * with no route, so callers have to look there before they use `aggregated`. The third call also
 * serves Solana, whose query and answer are shaped differently.
 */
import { ed25519 } from "@noble/curves/ed25519.js";
import { base58 } from "@scure/base";
import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { getTokenAddress, isNativeToken } from "~/chains/catalogue/lookups";
import type { CurrencyInfo } from "~/chains/catalogue/types";
import { readDecimal, toBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { createClient } from "~/services/http";
import { DEFAULT_CHARGE_FEE_BY, SOURCE } from "../makersFee";
import { routerEncodeUri, routerUri } from "./routerAddresses";

export const KYBER_API_SWAP_SOURCE = JSON.stringify({ source: SOURCE });
/** How KyberSwap writes a chain's coin. */
export const COIN = "0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee";
/**
 * Compared with the code in the answer's body, not with the HTTP status.
 */
const NO_ROUTE = 4008;

/** KyberSwap's own fields, and what the question adds to them. */
export interface AggregatedRoute {
  /**
   * What the user asked to pay, in base units. The route's own input can be lower, because a fee
   * was taken first.
   */
  originalInputAmount: string;
  fromToken: CurrencyInfo;
  toToken: CurrencyInfo;
  /**
   * Two sets of names for the same amounts: the first two calls and Solana read `inputAmount` and
   * `outputAmount`, while the third reads `amountIn` and `amountOut` on other chains.
   */
  inputAmount?: string;
  outputAmount?: string;
  amountIn?: string;
  amountOut?: string;
  amountInUsd?: number | string;
  amountOutUsd?: number | string;
  totalGas?: number | string;
  gasPriceGwei?: string;
  gasUsd?: number | string;
  swaps?: unknown[];
  /** What of the paid amount the maker takes as its fee, in base units. */
  vynFee?: string;
  to?: string;
  routerAddress?: string;
  bodyRequestEncode?: unknown;
  programStateKeypair?: { publicKey: Uint8Array; secretKey: Uint8Array } | null;
}

export interface AggregateSwapResult {
  aggregated: AggregatedRoute | null;
  /** In percent; -1 when the price of the bought token is not known. */
  priceImpact: number;
  /**
   * "invalid" covers a question that was never sent as well as an answer without a route.
   */
  error: "invalid" | "noRoute" | null;
}

const failed = (error: "invalid" | "noRoute"): AggregateSwapResult => ({ aggregated: null, priceImpact: 0, error });

/**
 * The loss as a share of what was paid: 100 dollars in and 98 out give 2. It is negative when the
 * bought side is worth more.
 */
function succeeded(aggregated: AggregatedRoute): AggregateSwapResult {
  const [paid, bought] = [Number(aggregated.amountInUsd), Number(aggregated.amountOutUsd || 0)];
  return { aggregated, priceImpact: bought ? ((paid - bought) * 100) / paid : -1, error: null };
}

const api = createClient();
const headers = { "Accept-Version": "Latest" };

const isAsked = (from: CurrencyInfo, to: CurrencyInfo, amount: string) =>
  Boolean(from?.address && to?.address && amount && amount !== "0");
/**
 * A missing amount becomes NaN and counts as nothing, just as zero does.
 */
const isPaidOut = (paid?: string, bought?: string) => Boolean(Number(paid) && Number(bought));
const flag = (isSet: boolean) => (isSet ? "1" : "0");
/**
 * A slippage of 0.5 percent becomes "50".
 */
const basisPoints = (slippage: number | string) => readDecimal(slippage)?.times(100).toFixed();
/**
 * What was asked minus what the route spends: 1000000 and 999000 give 1000. Callers check the
 * route's amount first, since a missing one would turn the whole payment into a fee.
 */
const feeOf = (amountIn: string, taken?: string) =>
  readDecimal(amountIn)
    ?.minus(taken ?? 0)
    .toFixed();

/**
 * The fee fields go out together or not at all. As `chargeFeeBy` has a default in the calls below,
 * leaving out the receiver is what switches the fee off.
 */
const feeQuery = (chargeFeeBy?: string, feeAmount?: string | number, feeReceiver?: string) =>
  chargeFeeBy && feeReceiver ? { chargeFeeBy, feeAmount, feeReceiver, isInBps: "true" } : {};

/** KyberSwap's routes for the older way to swap. Nothing here throws. */
export const IAppDex = {
  // Only a chain's coin is replaced. Other tokens, and a coin without a known wrapped token, come
  // back unchanged.
  wrapTokenForAggregation: (token: CurrencyInfo): CurrencyInfo =>
    (isNativeToken(token.address, token.chainId) && WRAPPED_NATIVE_BY_CHAIN_ID[token.chainId]) || token,

  /** `amount` in whole tokens. */
  async aggregateSwap(
    chainId: number,
    from: CurrencyInfo,
    to: CurrencyInfo,
    amount: string,
    saveGas = false,
    gasPrice = "",
    signal?: AbortSignal,
  ): Promise<AggregateSwapResult> {
    // A chain without an address in the table is turned down before any request.
    const url = routerUri[chainId];
    if (!url || !isAsked(from, to, amount)) return failed("invalid");
    const amountIn = toBigNumber(amount, from.decimals);
    // Unlike the later calls, this one puts no special name in place of a coin's address.
    const query = {
      tokenIn: from.address.toLowerCase(),
      tokenOut: to.address.toLowerCase(),
      amountIn,
      saveGas: flag(saveGas),
      gasInclude: flag(saveGas),
      gasPrice: gasPrice || undefined,
    };
    const { ok, data } = await api.get(url, query, { signal });
    if (!ok || !data) return failed("invalid");
    if (!isPaidOut(data.inputAmount, data.outputAmount)) return failed("noRoute");
    return succeeded({ ...data, originalInputAmount: amountIn, fromToken: from, toToken: to });
  },

  // The unused parameter counts: `signal` is the thirteenth argument here and the twelfth in
  // `aggregateSwapV3`, so calls cannot be switched from one to the other by name alone.
  async aggregateSwapV2(
    chainId: number,
    from: CurrencyInfo,
    to: CurrencyInfo,
    amount: string,
    receiver: string,
    chargeFeeBy: string = DEFAULT_CHARGE_FEE_BY,
    deadline?: number,
    feeAmount?: string | number,
    feeReceiver?: string,
    slippage: number | string = 0,
    saveGas = false,
    _unused?: unknown,
    signal?: AbortSignal,
  ): Promise<AggregateSwapResult> {
    const url = routerEncodeUri[chainId];
    if (!url || !isAsked(from, to, amount)) return failed("invalid");
    const amountIn = toBigNumber(amount, from.decimals);
    const nameOf = ({ address }: CurrencyInfo) => (isNativeToken(address, chainId) ? COIN : address.toLowerCase());
    const query = {
      tokenIn: nameOf(from),
      tokenOut: nameOf(to),
      amountIn,
      to: receiver,
      ...feeQuery(chargeFeeBy, feeAmount, feeReceiver),
      deadline,
      slippageTolerance: basisPoints(slippage),
      saveGas: flag(saveGas),
      clientData: KYBER_API_SWAP_SOURCE,
    };
    const { ok, data } = await api.get(url, query, { headers, signal });
    // The route lies two levels deep here, whereas the first call reads the amounts from the top
    // of the answer.
    const route = ok ? data?.data?.routeSummary : undefined;
    if (!route) return failed("invalid");
    if (!isPaidOut(route.inputAmount, route.outputAmount)) return failed("noRoute");
    const vynFee = feeOf(amountIn, route.inputAmount);
    return succeeded({ ...route, originalInputAmount: amountIn, vynFee, fromToken: from, toToken: to, to: receiver });
  },

  async aggregateSwapV3(
    chainId: number,
    from: CurrencyInfo,
    to: CurrencyInfo,
    amount: string,
    receiver: string,
    chargeFeeBy: string = DEFAULT_CHARGE_FEE_BY,
    deadline?: number,
    feeAmount?: string | number,
    feeReceiver?: string,
    slippage: number | string = 0,
    saveGas = false,
    signal?: AbortSignal,
  ): Promise<AggregateSwapResult> {
    const url = routerEncodeUri[chainId];
    if (!url || !isAsked(from, to, amount)) return failed("invalid");
    const isSolana = chainId === NonEVMChainId.SOL;
    // Each Solana question gets a fresh key pair. Only the public key is sent; the pair goes back
    // to the caller in the result.
    const programState = isSolana ? ed25519.keygen() : null;
    const amountIn = toBigNumber(amount, from.decimals);
    const coin = isSolana ? (WRAPPED_NATIVE_BY_CHAIN_ID[chainId]?.address ?? "") : COIN;
    // Lowercasing every address, as the second call does, would break Solana's, which are
    // case-sensitive.
    const nameOf = ({ address }: CurrencyInfo) =>
      isNativeToken(address, chainId) ? coin : getTokenAddress(address, chainId);
    const query = {
      tokenIn: nameOf(from),
      tokenOut: nameOf(to),
      amountIn,
      to: receiver,
      ...feeQuery(chargeFeeBy, feeAmount, feeReceiver),
      ...(programState && { programState: base58.encode(programState.publicKey) }),
      deadline,
      slippageTolerance: basisPoints(slippage),
      saveGas: flag(saveGas),
      gasInclude: "true",
      ...(isSolana ? { clientData: SOURCE } : { source: SOURCE }),
    };
    const { ok, data } = await api.get(url, query, { headers, signal });
    // Checked before `ok`, so that a missing route is reported as such even when the request
    // counts as failed.
    if (data?.code === NO_ROUTE) return failed("noRoute");
    const route = ok ? (isSolana ? data : data?.data?.routeSummary) : undefined;
    if (!route) return failed("invalid");
    const [paid, bought] = isSolana ? [route.inputAmount, route.outputAmount] : [route.amountIn, route.amountOut];
    if (!isPaidOut(paid, bought)) return failed("noRoute");
    // The route is spread first, so the fields below win over its own. `routerAddress` has to be
    // added because it lies beside the summary, not in it.
    return succeeded({
      ...route,
      programStateKeypair: programState,
      routerAddress: data.data?.routerAddress,
      originalInputAmount: amountIn,
      vynFee: feeOf(amountIn, route.amountIn ?? route.inputAmount),
      bodyRequestEncode: isSolana ? query : route,
      fromToken: from,
      toToken: to,
      to: receiver,
    });
  },

  /** Agreed, and without any effect. */
  encodeSolana(..._order: unknown[]) {},
};

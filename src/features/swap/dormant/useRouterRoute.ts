import { BigNumber } from "bignumber.js";
import { useEffect, useState } from "react";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { isNativeToken } from "~/chains/catalogue/lookups";
import type { CurrencyInfo } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import { useGasPrice } from "../../contractCalls/dormant/gasHooks";
import { DEFAULT_SLIPPAGE } from "../slippage";
import { type AggregateSwapResult, IAppDex } from "./routerClient";
import { isSameToken, type SwapFormState, useSettled } from "./routerForm";
import { WrapType } from "./wrapping";

export enum SwapDerivedState {
  NO_ROUTE,
  INVALID,
  VALID,
}

/** What a route comes down to. Amounts are in base units. */
export interface SwapDerivedInfo {
  fromToken: CurrencyInfo;
  toToken: CurrencyInfo;
  isFromNative: boolean;
  isToNative: boolean;
  inAmount: string;
  outAmount: string;
  originalInAmount: string;
  inAmountUSD: number;
  outAmountUSD: number;
  gas: bigint;
  /** What the swap of the whole balance would take. */
  maxGas: bigint;
  /** In wei. */
  fee: string;
  feeUSD: number;
  price: string;
  invertedPrice: string;
  minimumReceived: string;
  priceImpact: number;
  swapRoutes: unknown[];
}

const isNothing = (amount?: string) => !amount || amount === "0";

/** The least that a swap may give: "1000" at half a percent is "995". */
export const leastOf = (amount: string, slippage?: number) =>
  new BigNumber(amount).div(1 + (slippage || DEFAULT_SLIPPAGE) / 100).toFixed(0, BigNumber.ROUND_DOWN);

function derive({ aggregated, priceImpact }: AggregateSwapResult, form: SwapFormState, maxGas: bigint) {
  if (!aggregated) return undefined;
  const { fromToken, toToken, inputAmount = "0", outputAmount = "0", totalGas = 0, gasPriceGwei = "0" } = aggregated;
  const paid = new BigNumber(inputAmount).shiftedBy(-fromToken.decimals);
  const bought = new BigNumber(outputAmount).shiftedBy(-toToken.decimals);
  const isEmpty = isNothing(form.inAmount);
  const isCoin = (token = fromToken) => isNativeToken(token.address, token.chainId);
  return {
    fromToken,
    toToken,
    isFromNative: isCoin(form.from),
    isToNative: isCoin(form.to),
    inAmount: inputAmount,
    originalInAmount: aggregated.originalInputAmount,
    inAmountUSD: Number(aggregated.amountInUsd),
    feeUSD: Number(aggregated.gasUsd),
    outAmount: isEmpty ? "0" : outputAmount,
    outAmountUSD: isEmpty ? 0 : Number(aggregated.amountOutUsd),
    gas: BigInt(totalGas),
    maxGas,
    fee: new BigNumber(gasPriceGwei).shiftedBy(9).times(totalGas).toFixed(0),
    price: bought.div(paid).toFixed(),
    invertedPrice: paid.div(bought).toFixed(),
    minimumReceived: isEmpty ? "0" : leastOf(outputAmount, form.slippage),
    priceImpact,
    swapRoutes: aggregated.swaps ?? [],
  } satisfies SwapDerivedInfo;
}

/** Now, and again and again until it is stopped. */
function every(ms: number, act: () => void) {
  act();
  const timer = setInterval(act, ms);
  return () => clearInterval(timer);
}

/** One request at a time, for all components. */
let asking = new AbortController();

/** Keeps a route fresh for what stands in the form. `maxAmount`: all that the wallet could swap of the chain's coin, in wei. */
export function useSwapDerived(
  chainId: number,
  wrapType: WrapType,
  form: SwapFormState,
  disabled: boolean | undefined,
  maxAmount: bigint,
) {
  const { slippage } = form;
  const inAmount = useSettled(form.inAmount, 300);
  const from = useSettled(form.from, 200);
  const to = useSettled(form.to, 200);
  const saveGas = useSettled(form.saveGas ?? false, 100);
  const gasPrice = useGasPrice(chainId);
  const [maxGas, setMaxGas] = useState(0n);
  const [swapDerived, setDerived] = useState<SwapDerivedInfo>();
  const [state, setState] = useState(SwapDerivedState.INVALID);
  const [loading, setLoading] = useState(false);
  const isSwap = wrapType === WrapType.NOT_APPLICABLE;

  useEffect(() => {
    const coin = NATIVE_CURRENCY_BY_CHAIN_ID[chainId];
    const wrapped = coin && IAppDex.wrapTokenForAggregation(coin);
    if (!wrapped || !to || isSameToken(to, wrapped) || !isSwap) return;
    return every(120_000, async () => {
      const amount = formatBigNumber(maxAmount, wrapped.decimals);
      const target = IAppDex.wrapTokenForAggregation(to);
      const { aggregated } = await IAppDex.aggregateSwap(chainId, wrapped, target, amount, saveGas);
      if (aggregated) setMaxGas(BigInt(aggregated.totalGas ?? 0));
    });
  }, [chainId, to, isSwap, maxAmount, saveGas]);

  useEffect(() => {
    if (disabled) return;
    const pair =
      from && to && isSwap && ([from, to].map(IAppDex.wrapTokenForAggregation) as [CurrencyInfo, CurrencyInfo]);
    if (!pair || isSameToken(...pair)) return setDerived(undefined);
    return every(10_000, async () => {
      asking.abort();
      asking = new AbortController();
      const { signal } = asking;
      setLoading(true);
      const amount = isNothing(inAmount) ? "1" : (inAmount ?? "");
      const result = await IAppDex.aggregateSwap(chainId, ...pair, amount, saveGas, gasPrice, signal);
      if (signal.aborted) return;
      const derived = derive(result, { from, to, inAmount, slippage }, maxGas);
      if (derived) setDerived(derived);
      const fault = result.error === "noRoute" ? SwapDerivedState.NO_ROUTE : SwapDerivedState.INVALID;
      setState(derived ? SwapDerivedState.VALID : fault);
      setLoading(false);
    });
  }, [disabled, inAmount, from, to, saveGas, slippage, chainId, maxGas, isSwap]);

  return { swapDerived, state, loading };
}

import { useMemo, useState } from "react";
import type { Abi } from "viem";
import { AGGREGATION_ROUTER_CONTRACT_ADDRESS } from "~/chains/catalogue/swapMarkets";
import type { EvmRequest } from "~/chains/evm/types";
import { AGGREGATION_ROUTER_ABI } from "~/core/routerAbis";
import { callContract } from "~/features/contractCalls/callContract";
import { VYNController } from "~/wallet/controller";
import { useSigner } from "../../contractCalls/chainHooks";
import { DEFAULT_EXPIRY } from "../slippage";
import { COIN } from "./routerClient";
import { isSameToken, type SwapFormState } from "./routerForm";
import { leastOf, type SwapDerivedInfo } from "./useRouterRoute";

export enum SwapState {
  INVALID,
  VALID,
}

interface RouterOrder {
  chainId: number;
  currencyInAddress: string;
  currencyInDecimals: number;
  amountIn: string;
  currencyOutAddress: string;
  currencyOutDecimals: number;
  /** `deadline` in milliseconds. */
  tradeConfig: { minAmountOut: string; recipient: string; deadline: number };
  feeConfig?: undefined;
  customTradeRoute: string;
}

/** Returns the arguments of the router's swap function for a route, or undefined. Passed to `useSwap` by its caller. */
export type BuildRouterCall = (
  order: RouterOrder,
) => Promise<readonly [caller: string, desc: unknown, data: string] | undefined>;

/** KyberSwap's first router; null while no wallet is connected. */
export function useAggregationRouterContract(chainId: number) {
  const signer = useSigner(chainId);
  return useMemo(() => {
    if (!signer) return null;
    const address = AGGREGATION_ROUTER_CONTRACT_ADDRESS;
    const abi = AGGREGATION_ROUTER_ABI as Abi;
    return {
      address,
      swap: (args: readonly unknown[], value = 0n): EvmRequest => ({
        to: address,
        value,
        call: { abi, functionName: "swap", args },
      }),
    };
  }, [signer]);
}

/** Swaps by a route of `useSwapDerived`. `callback` gives the hash once it is in a block, or "". */
export function useSwap(
  chainId: number,
  { from, to, slippage, expiry }: SwapFormState,
  derived: SwapDerivedInfo | undefined,
  build: BuildRouterCall,
) {
  const router = useAggregationRouterContract(chainId);
  const recipient = useSigner(chainId)?.address;
  const [loading, setLoading] = useState(false);
  const isPossible =
    from &&
    to &&
    !isSameToken(from, to) &&
    derived?.fromToken.address &&
    derived.toToken.address &&
    router &&
    recipient;
  if (!isPossible) return { state: SwapState.INVALID, callback: async () => "", loading: false };

  const callback = async (): Promise<string> => {
    const service = VYNController.getWalletController();
    const { fromToken, toToken, inAmount, outAmount, isFromNative, isToNative, swapRoutes } = derived;
    setLoading(true);
    try {
      const call = await build({
        chainId,
        currencyInAddress: isFromNative ? COIN : fromToken.address,
        currencyInDecimals: fromToken.decimals,
        amountIn: inAmount,
        currencyOutAddress: isToNative ? COIN : toToken.address,
        currencyOutDecimals: toToken.decimals,
        tradeConfig: {
          minAmountOut: leastOf(outAmount, slippage),
          recipient,
          deadline: Date.now() + (expiry || DEFAULT_EXPIRY) * 60_000,
        },
        customTradeRoute: JSON.stringify(swapRoutes),
      });
      if (!call || !service) return "";
      const request = router.swap(call, isFromNative ? BigInt(inAmount) : 0n);
      return await callContract(service, chainId, request, { from: recipient, shownFee: undefined });
    } catch {
      return "";
    } finally {
      setLoading(false);
    }
  };
  return { state: SwapState.VALID, callback, loading };
}

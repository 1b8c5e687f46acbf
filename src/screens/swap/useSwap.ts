import { useCallback, useEffect, useRef, useState } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { useNativeToken } from "~/features/contractCalls/chainHooks";
import { plainAmount } from "~/features/send/amountRules";
import { AggregatorSwap } from "~/features/swap/aggregator";
import { MapChainIdToNameChain } from "~/features/swap/networks";
import type { SwapEnd } from "~/features/swap/pendingSwaps";
import type { SwapOrder } from "~/features/swap/types";
import { useSwapSending } from "~/features/swap/useSwapSending";
import type { ConfirmSwapHandle } from "./ConfirmSwap";
import { findSwapFault, largestSwap } from "./formRules";
import { withAddedFee } from "./routeTexts";
import { useAddedFee } from "./useAddedFee";
import { useHoldings } from "./useHoldings";
import { useRoutes } from "./useRoutes";
import { useSwapForm } from "./useSwapForm";

/** What stays behind of a chain's coin for gas, in base units. */
function useReserve(chainId: number) {
  const [reserve, setReserve] = useState(0n);
  useEffect(() => {
    const chainName = MapChainIdToNameChain[chainId] ?? "";
    AggregatorSwap.getMinForGasByChain(chainName).then((coins) => setReserve(toUnits(String(coins))));
  }, [chainId]);
  return reserve;
}

/** A swap, from the first letter to its end. */
export function useSwap() {
  const form = useSwapForm();
  const { chainId, wallet, from, to, settings } = form;
  const amount = plainAmount(form.amount);
  const coin = useNativeToken(chainId);
  const reserve = useReserve(chainId);
  const { coins, heldUnits } = useHoldings(chainId, wallet, [from, to]);
  const funds = from && { token: from, balance: heldUnits(from), coins, reserve };
  const fault = funds && findSwapFault(amount, funds);
  const { mev: isProtected, ...limits } = settings;
  const routes = useRoutes({ chainId, wallet, from, to, amount, slippage: limits.slippage, isProtected });
  const { setHeld } = routes;
  /** Without one, only the rate is asked for. */
  const hasAmount = amount !== "0";

  const confirmation = useRef<ConfirmSwapHandle>(null);
  const outcome = useRef<SheetHandle>(null);
  const [end, setEnd] = useState<SwapEnd>();
  const swapped = useRef("");
  const sending = useSwapSending(chainId, (ended) => {
    setEnd(ended);
    outcome.current?.showModal();
    if (ended.isDone) form.clear(swapped.current);
  });
  const { isExecuting } = sending;

  const marketRoute = routes.chosen;
  const priced = { chainId, wallet, from, route: hasAmount && !fault ? marketRoute : undefined };
  // What comes on top of the market's fee: undefined while it is read, null when nobody tells. Read again after each swap,
  // which may have left an allowance.
  const addedFee = useAddedFee(priced, `${routes.since} ${isExecuting}`);
  const shownRoute = marketRoute && withAddedFee(marketRoute, addedFee ?? null);
  const isFeeRead = !priced.route || (addedFee !== undefined && priced.route.gasPrice !== undefined);
  const isLoading = routes.isLoading || !isFeeRead;

  const [isConfirming, setIsConfirming] = useState(false);
  const isHeld = isConfirming || isExecuting;
  useEffect(() => setHeld(isHeld), [isHeld, setHeld]);
  const cancel = useCallback(() => setIsConfirming(false), []);

  const isReady = hasAmount && !fault && !isLoading && !isExecuting && shownRoute !== undefined;
  const ask = () => {
    if (!isReady || !from || !to) return;
    setIsConfirming(true);
    const expiresAt = Date.now() + limits.expiry * 60_000;
    const payment = { chainId, wallet, from, to, amount, route: shownRoute, isProtected };
    confirmation.current?.showModal({ ...payment, ...limits, expiresAt });
  };
  const confirm = (order: SwapOrder) => {
    setIsConfirming(false);
    swapped.current = form.amount;
    sending.confirm(order);
  };

  const balanceOf = (token: typeof from) => {
    const units = heldUnits(token);
    return token && units !== undefined ? formatBigNumber(units, token.decimals) : undefined;
  };
  const chainName = MapChainIdToNameChain[chainId] ?? "";
  return {
    form,
    routes: { ...routes, isLoading },
    shownRoute,
    hasAmount,
    fault,
    coin,
    isReady,
    isExecuting,
    end,
    confirmation,
    outcome,
    ask,
    confirm,
    cancel,
    balanceOf,
    takeMost() {
      if (funds && balanceOf(funds.token) !== undefined) form.type(largestSwap(funds));
    },
    canProtect: Boolean(AggregatorSwap.getRPCProtecedMev(chainName)),
    proofSheet: sending.sheet,
  };
}

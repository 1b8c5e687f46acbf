import { useEffect, useRef, useSyncExternalStore } from "react";
import { useSelector } from "react-redux";
import { useScreenFocused } from "~/components/useScreenFocused";
import { isProofWanted } from "~/features/pin/proofForPayments";
import { useProof } from "~/features/pin/useProof";
import { appState } from "~/platform/appState";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { isSwapUnderWay, onSwapEnd, onSwapsChanged, resumeSwaps, type SwapEnd, startSwap } from "./pendingSwaps";
import type { SwapOrder } from "./types";

/**
 * Carries out swaps for the main wallet. `confirm` is for the confirm sheet, which has to be closed by then: it asks for
 * the owner's proof as payments do, and then pays exactly the given order, once. `isExecuting` stays true until the chain
 * has decided, over a restart of the app, too. `onEnd` is called with the end of each swap on this chain. For a swap on
 * another one, and when this screen is not in front, the user gets a notification.
 *
 *     const swapping = useSwapSending(chainId, ({ isDone }) => …);
 *     <ConfirmModal onConfirm={() => swapping.confirm(order)} />
 *     {swapping.sheet}
 */
export function useSwapSending(chainId: number, onEnd: (end: SwapEnd) => void) {
  const wallet = useSelector(mainWalletSelector)?.address ?? "";
  const proof = useProof();
  const read = () => isSwapUnderWay(chainId, wallet);
  const isExecuting = useSyncExternalStore(onSwapsChanged, read, read);

  const isShown = useScreenFocused();
  const newest = useRef({ chainId, wallet, onEnd, isShown });
  useEffect(() => {
    newest.current = { chainId, wallet, onEnd, isShown };
  });
  useEffect(
    () =>
      onSwapEnd((end) => {
        const { chainId, wallet, onEnd, isShown } = newest.current;
        if (end.wallet !== wallet || end.chainId !== chainId) return false;
        onEnd(end);
        return isShown && appState.current() === "active";
      }),
    [],
  );
  useEffect(() => {
    resumeSwaps();
  }, []);

  const confirm = async (order: SwapOrder) => {
    if (isSwapUnderWay(order.chainId, order.wallet)) return;
    const pay = () => void startSwap(order);
    if (await isProofWanted()) proof.prove(pay);
    else pay();
  };
  return { confirm, isExecuting, sheet: proof.sheet };
}

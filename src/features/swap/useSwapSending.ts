import { useEffect, useRef, useSyncExternalStore } from "react";
import { useSelector } from "react-redux";
import { isProofWanted } from "~/features/proof/proofForPayments";
import { useProof } from "~/features/proof/useProof";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { isSwapUnderWay, onSwaps, resumeSwaps, startSwap } from "./pendingSwaps";
import type { SwapOrder } from "./sendSwap";

/**
 * Carries out swaps for the main wallet. `confirm` is for the confirm sheet, which has to be closed by then: it asks for the
 * owner's proof as payments do, and then pays exactly the given order, once. `isExecuting` stays until the chain has decided,
 * over a restart of the app, too. `onEnd` hears how it has ended, also of a swap that another visit to this screen has begun.
 *
 *     const swapping = useSwapSending(chainId, (isDone) => …);
 *     <ConfirmModal onConfirm={() => swapping.confirm(order)} />
 *     {swapping.sheet}
 */
export function useSwapSending(chainId: number, onEnd: (isDone: boolean) => void) {
  const wallet = useSelector(mainWalletSelector)?.address ?? "";
  const proof = useProof();
  const read = () => isSwapUnderWay(chainId, wallet);
  const isExecuting = useSyncExternalStore(onSwaps, read, read);

  const newest = useRef({ wallet, onEnd });
  useEffect(() => {
    newest.current = { wallet, onEnd };
  });
  useEffect(
    () =>
      onSwaps((end) => {
        if (end && end.wallet === newest.current.wallet) newest.current.onEnd(end.isDone);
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

import { useEffect } from "react";
import { useScreenFocused } from "~/components/useScreenFocused";
import { useVYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";

const PAUSE = 10_000;

/** Reads a chain's balances repeatedly while the screen is shown, since the user may be waiting for coins. */
export function useFreshBalance(chainId: number) {
  const isShown = useScreenFocused();
  const { stateSetUpWallet: isConnected } = useVYNContext();
  useEffect(() => {
    if (!isShown || !isConnected) return;
    const read = () => staticDispatch(getBalanceChain(chainId));
    read();
    const timer = setInterval(read, PAUSE);
    return () => clearInterval(timer);
  }, [chainId, isShown, isConnected]);
}

import { useCallback, useEffect } from "react";
import { useScreenFocused } from "~/components/useScreenFocused";
import { useVYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";

const PAUSE = 10_000;

/**
 * Reads a chain's balances repeatedly while the screen is shown, since the user may be waiting for money. `tokenId`: the
 * token whose screen it is, which is read even where the chain is hidden. Returns the function that reads them at once.
 */
export function useFreshBalance(chainId: number, tokenId = "") {
  const isShown = useScreenFocused();
  const { stateSetUpWallet: isConnected } = useVYNContext();
  const read = useCallback(() => {
    staticDispatch(tokenId ? getBalanceContract(chainId, tokenId) : getBalanceChain(chainId));
  }, [chainId, tokenId]);

  useEffect(() => {
    if (!isShown || !isConnected) return;
    read();
    const timer = setInterval(read, PAUSE);
    return () => clearInterval(timer);
  }, [read, isShown, isConnected]);
  return read;
}

import { useEffect, useState } from "react";
import { useSelector } from "react-redux";
import { constructTokenId } from "~/core/ids";
import type { RootState } from "~/store/types";
import { VYNController } from "~/wallet/controller";

export interface TokenFacts {
  symbol: string;
  decimals: number;
}

/** A token as the app's own lists have it. */
export const useListedToken = (chainId: number, address: string) =>
  useSelector(({ contract }: RootState) => contract.smartContract[constructTokenId(chainId, address)]);

/** After this long without an answer, amounts show as the plain numbers that they are. */
const TIMEOUT_MS = 1500;

/**
 * How a token counts: by the app's own list, or else by what its contract says of itself. Undefined until that has
 * answered, null when it is no token.
 */
export function useToken(chainId: number, address = ""): TokenFacts | null | undefined {
  const [known, setKnown] = useState<{ id: string; facts: TokenFacts | null }>();
  const id = constructTokenId(chainId, address);
  const listed = useListedToken(chainId, address);
  const isListed = listed !== undefined;
  useEffect(() => {
    if (isListed || !address) return;
    let isWanted = true;
    const tell = (facts: TokenFacts | null) => isWanted && setKnown({ id, facts });
    const timer = setTimeout(tell, TIMEOUT_MS, null);
    const asking = VYNController.getContractController()?.getInfoContractAddress(address, { chainId, coin_type: "" });
    Promise.resolve(asking).then((found) => {
      clearTimeout(timer);
      tell(found ? { symbol: found.symbol, decimals: Number(found.decimal) } : null);
    });
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [chainId, address, id, isListed]);
  if (listed) return { symbol: listed.symbol, decimals: Number(listed.decimal) };
  return known?.id === id ? known.facts : undefined;
}

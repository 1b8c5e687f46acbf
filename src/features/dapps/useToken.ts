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

/** What contracts have said of themselves, by the token's id. */
const said = new Map<string, TokenFacts>();

/** Asks a token's contract. Null when that is no token, or does not answer. */
export async function askToken(chainId: number, address: string): Promise<TokenFacts | null> {
  const service = VYNController.getContractController();
  const found = await service?.getInfoContractAddress(address, { chainId, coin_type: "" });
  if (!found) return null;
  const facts = { symbol: found.symbol, decimals: Number(found.decimal) };
  said.set(constructTokenId(chainId, address), facts);
  return facts;
}

/**
 * How a token counts: by the app's own list, or else by what its contract says of itself. Undefined until that has
 * answered, null when it is no token.
 */
export function useToken(chainId: number, address = ""): TokenFacts | null | undefined {
  const [known, setKnown] = useState<{ id: string; facts: TokenFacts | null }>();
  const id = constructTokenId(chainId, address);
  const listed = useListedToken(chainId, address);
  const isKnown = listed !== undefined || said.has(id);
  useEffect(() => {
    if (isKnown || !address) return;
    let isWanted = true;
    const tell = (facts: TokenFacts | null) => isWanted && setKnown({ id, facts });
    const timer = setTimeout(tell, TIMEOUT_MS, null);
    askToken(chainId, address).then((facts) => {
      clearTimeout(timer);
      tell(facts);
    });
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [chainId, address, id, isKnown]);
  if (listed) return { symbol: listed.symbol, decimals: Number(listed.decimal) };
  return said.get(id) ?? (known?.id === id ? known.facts : undefined);
}

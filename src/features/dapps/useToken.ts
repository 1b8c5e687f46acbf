import { useEffect, useState } from "react";
import { VYNController } from "~/wallet/controller";

export interface TokenFacts {
  symbol: string;
  decimals: number;
}

/** What a token's contract says of itself: nothing until it has answered, null when it is no token. */
export function useToken(chainId: number, address: string): TokenFacts | null | undefined {
  const [known, setKnown] = useState<{ id: string; facts: TokenFacts | null }>();
  const id = `${chainId} ${address}`;
  useEffect(() => {
    let isWanted = true;
    const asking = VYNController.getContractController()?.getInfoContractAddress(address, { chainId, coin_type: "" });
    Promise.resolve(asking).then((found) => {
      const facts = found ? { symbol: found.symbol, decimals: Number(found.decimal) } : null;
      if (isWanted) setKnown({ id: `${chainId} ${address}`, facts });
    });
    return () => {
      isWanted = false;
    };
  }, [chainId, address]);
  return known?.id === id ? known.facts : undefined;
}

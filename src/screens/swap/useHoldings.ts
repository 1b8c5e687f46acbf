import { useEffect, useState } from "react";
import { loadTools } from "~/chains/evm/loadTools";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { useBlockNumber, useProvider } from "~/features/evm/hooks";
import { isCoin } from "./form";

/** In base units. */
interface Holdings {
  owner: string;
  coins: bigint;
  tokens: ReadonlyMap<string, { units: bigint }>;
}

/**
 * What a wallet has of a chain's coin and of some tokens, read with every block in one request. Nothing is known before the
 * first answer, and a failed read keeps the last one.
 */
export function useHoldings(chainId: number, wallet: string, tokens: (TokenListToken | undefined)[]) {
  const provider = useProvider(chainId);
  const block = useBlockNumber(chainId);
  const owner = `${chainId} ${wallet}`;
  const addresses = tokens.flatMap((token) => (token && !isCoin(token) ? token.address.toLowerCase() : [])).join();
  const [known, setKnown] = useState<Holdings>();

  // A new block is a reason to ask again.
  useEffect(() => {
    if (!provider || !wallet) return;
    let isWanted = true;
    const read = async () => {
      const { readHoldings } = await loadTools();
      const { coin, tokens } = await readHoldings(provider, wallet, addresses.split(",").filter(Boolean));
      // A token that did not answer keeps what it had.
      const withOld = (old?: Holdings) => new Map([...(old?.owner === owner ? old.tokens : []), ...tokens]);
      if (isWanted) setKnown((old) => ({ owner, coins: coin, tokens: withOld(old) }));
    };
    read().catch(() => {});
    return () => {
      isWanted = false;
    };
  }, [provider, wallet, owner, addresses, block]);

  const mine = known?.owner === owner ? known : undefined;
  const unitsOf = (token?: TokenListToken) =>
    token && (isCoin(token) ? mine?.coins : mine?.tokens.get(token.address.toLowerCase())?.units);
  return { coins: mine?.coins, unitsOf };
}

import { loadTools } from "~/chains/evm/loadTools";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { useBlockNumber, useProvider } from "~/features/contractCalls/chainHooks";
import { useReading } from "~/features/contractCalls/useReading";
import { isCoin } from "./formRules";

/**
 * What a wallet has of a chain's coin and of some tokens, in base units, read with every block in one request. Before
 * the first answer the balance is unknown, which is not the same as 0.
 */
export function useHoldings(chainId: number, wallet: string, tokens: (TokenListToken | undefined)[]) {
  const provider = useProvider(chainId);
  const block = useBlockNumber(chainId);
  const addresses = tokens.flatMap((token) => (token && !isCoin(token) ? token.address.toLowerCase() : []));
  const read = async () => {
    const { readHoldings } = await loadTools();
    if (!provider || !wallet) throw new Error("Nobody to ask yet");
    return readHoldings(provider, wallet, addresses);
  };
  type Known = Awaited<ReturnType<typeof read>> | undefined;
  const known = useReading<Known>({
    what: `${chainId} ${wallet}`,
    first: undefined,
    read,
    reason: `${block} ${provider?.url} ${addresses}`,
  });

  const heldUnits = (token?: TokenListToken) =>
    token && (isCoin(token) ? known?.coin : known?.tokens.get(token.address.toLowerCase())?.units);
  return { coins: known?.coin, heldUnits };
}

import { useEffect, useState } from "react";
import { readGasPrice } from "~/chains/evm/sending/gasPrice";
import { isChainId } from "~/core/chainIds";
import { useBlockNumber, useProvider } from "../chainHooks";

/** In wei, asked again with every block; "" until it is known. A failed read keeps the last price. */
export function useGasPrice(chainId: number): string {
  const provider = useProvider(chainId);
  const block = useBlockNumber(chainId);
  const [known, setKnown] = useState({ chainId, price: "" });

  // A new block is a reason to ask again.
  useEffect(() => {
    let isWanted = true;
    if (isChainId(chainId)) {
      const asking = provider && readGasPrice(provider);
      asking?.then(
        (price) => isWanted && setKnown({ chainId, price: String(price) }),
        () => {},
      );
    }
    return () => {
      isWanted = false;
    };
  }, [provider, chainId, block]);

  return known.chainId === chainId ? known.price : "";
}

/** What the given gas limits cost together, in wei; 0 until the price is known. */
export function useFee(chainId: number, gasLimits: readonly bigint[]): bigint {
  const price = BigInt(useGasPrice(chainId) || 0);
  return gasLimits.reduce((sum, limit) => sum + limit, 0n) * price;
}

import { useMemo } from "react";
import { EvmProvider } from "~/chains/evm/provider";
import { ChainPreventMEV, MapChainIdToNameChain } from "./networks";

const known = new Map<string, EvmProvider>();

/** The endpoint of the chain's protected node; undefined when it has none. */
export function protectedNode(url?: string): EvmProvider | null {
  const [id] =
    Object.entries(MapChainIdToNameChain).find(([, name = ""]) => url && ChainPreventMEV[name] === url) ?? [];
  if (!id || !url) return null;
  const provider = known.get(url) ?? new EvmProvider(Number(id), url, true);
  known.set(url, provider);
  return provider;
}

export const protectorOf = (chainId: number) => protectedNode(ChainPreventMEV[MapChainIdToNameChain[chainId] ?? ""]);

export const useProviderMEV = (url?: string) => useMemo(() => protectedNode(url), [url]);

import { EvmProvider } from "~/chains/evm/provider";
import { ChainPreventMEV, MapChainIdToNameChain } from "./networks";

const opened = new Map<number, EvmProvider>();

/** The only node that may hear of a protected swap. Null: the chain has none, or the swap is not protected. */
export function protectedNodeFor({ chainId, isProtected }: { chainId: number; isProtected: boolean }) {
  const url = ChainPreventMEV[MapChainIdToNameChain[chainId] ?? ""];
  if (!isProtected || !url) return null;
  const node = opened.get(chainId) ?? new EvmProvider(chainId, url, true);
  opened.set(chainId, node);
  return node;
}

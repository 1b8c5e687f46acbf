import { nodeAt } from "~/chains/evm/nodes/chooseNode";
import { ChainPreventMEV, MapChainIdToNameChain } from "./networks";

/** The only node that may hear of a protected swap. Null: the chain has none, or the swap is not protected. */
export function protectedNodeFor({ chainId, isProtected }: { chainId: number; isProtected: boolean }) {
  const url = ChainPreventMEV[MapChainIdToNameChain[chainId] ?? ""];
  return isProtected && url ? nodeAt(chainId, url, true) : null;
}

import { useMemo } from "react";
import { ChainPreventMEV, MapChainIdToNameChain } from "../networks";
import { protectedNodeFor } from "../protectedNode";

/** The protected node with this URL; null for any other URL. */
export const useProviderMEV = (url?: string) =>
  useMemo(() => {
    const found = Object.entries(MapChainIdToNameChain).find(([, name = ""]) => url && ChainPreventMEV[name] === url);
    return found ? protectedNodeFor({ chainId: Number(found[0]), isProtected: true }) : null;
  }, [url]);

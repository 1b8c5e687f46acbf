/*
 * Labels Kava Alphanet with NFT labels switched off; it has no node record.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const kava: Chain = {
  id: ChainId.KAVA,
  labels: {
    title: "Kava Alphanet",
    shortName: "KAVAA",
    chainName: "Kava Alphanet",
    hasNftLabels: false,
  },
};

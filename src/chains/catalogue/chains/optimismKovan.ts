/*
 * Labels Optimism's Kovan test network, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const optimismKovan: Chain = {
  id: ChainId.OPTIMISM_KOVAN,
  labels: {
    title: "Optimism Kovan",
    shortName: "OPTK",
    chainName: "Optimism Testnet Kovan",
  },
};

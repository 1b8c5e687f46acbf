/*
 * Labels the Gather Network, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const gather: Chain = {
  id: ChainId.GATHER,
  labels: {
    title: "Gather Network",
    shortName: "GTH",
    chainName: "Gather Network",
  },
};

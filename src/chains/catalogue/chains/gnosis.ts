/*
 * Labels Gnosis Chain, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const gnosis: Chain = {
  id: ChainId.GNOSIS,
  labels: {
    title: "Gnosis Chain",
    shortName: "GNO",
    chainName: "Gnosis Chain",
  },
};

/*
 * Labels Boba L2, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const boba: Chain = {
  id: ChainId.BOBAL2,
  labels: {
    title: "Boba L2",
    shortName: "BOBA",
    chainName: "Boba L2",
  },
};

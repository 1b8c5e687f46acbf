/*
 * Labels Milkomeda's Cardano chain, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const milkomeda: Chain = {
  id: ChainId.MILKOMEDA,
  labels: {
    title: "Milkomeda Cardano (C1)",
    shortName: "MMEDA",
    chainName: "Milkomeda Cardano (C1)",
  },
};

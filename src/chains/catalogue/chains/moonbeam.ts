/*
 * Labels Moonbeam, which neither network lists for want of a node record.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonbeam: Chain = {
  id: ChainId.MOONBEAM,
  labels: {
    title: "Moonbeam",
    shortName: "MBEAM",
    chainName: "Moonbeam",
  },
};

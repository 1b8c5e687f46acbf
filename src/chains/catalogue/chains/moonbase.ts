/*
 * Labels Moonbase Alpha, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonbase: Chain = {
  id: ChainId.MOONBASE,
  labels: {
    title: "Moonbase Alpha",
    shortName: "MBASE",
    chainName: "Moonbase Alpha",
  },
};

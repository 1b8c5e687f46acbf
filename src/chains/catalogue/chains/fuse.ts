/*
 * Labels Fuse, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const fuse: Chain = {
  id: ChainId.FUSE,
  labels: {
    title: "Fuse",
    shortName: "FUSE",
    chainName: "Fuse Network",
  },
};

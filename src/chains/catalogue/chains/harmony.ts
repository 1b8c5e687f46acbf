/*
 * Labels Harmony, whose `standard` makes token names "HRC20" and "HRC721"; it is unlisted.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const harmony: Chain = {
  id: ChainId.HARMONY_ONE,
  labels: {
    title: "Harmony One",
    shortName: "HONE",
    chainName: "Harmony One",
    standard: "HRC",
  },
};

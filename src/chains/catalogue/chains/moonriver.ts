/*
 * Labels Moonriver, which neither network lists for want of a node record.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonriver: Chain = {
  id: ChainId.MOONRIVER,
  labels: {
    title: "Moonriver",
    shortName: "MOVR",
    chainName: "Moonriver",
  },
};

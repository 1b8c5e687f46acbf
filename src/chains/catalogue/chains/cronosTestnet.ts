/*
 * Gives the wrapped coin of the Cronos test network, which has no node record.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const cronosTestnet: Chain = {
  id: ChainId.CRONOSTESTNET,
  wrappedCoin: {
    symbol: "WCRO",
    name: "Wrapped CRO",
    address: "0x1A46dCaC1d91F1731574BEfAEDaC4E0392726e35",
    decimals: 18,
  },
};

/*
 * Gives the wrapped coin of Oasis, which has no node record and so is unlisted.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const oasis: Chain = {
  id: ChainId.OASIS,
  wrappedCoin: {
    symbol: "WROSE",
    name: "Wrapped ROSE",
    address: "0x21C718C22D52d0F3a789b752D4c2fD5908a8A733",
    decimals: 18,
  },
};

/*
 * Gives the wrapped coin of Aurora, which has no node record and so is unlisted.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const aurora: Chain = {
  id: ChainId.AURORA,
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped ETH",
    address: "0xC9BdeEd33CD01541e1eeD10f90519d2C06Fe3feB",
    decimals: 18,
  },
};

/*
 * Gives Velas an id and a wrapped coin, with no network entry.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const velas: Chain = {
  id: ChainId.VELAS,
  wrappedCoin: {
    symbol: "WVLX",
    name: "Wrapped VLX",
    address: "0xc579D1f3CF86749E05CD06f7ADe17856c2CE3126",
    decimals: 18,
  },
};

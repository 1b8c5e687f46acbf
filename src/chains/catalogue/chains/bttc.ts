/*
 * Gives the wrapped coin of BTTC, which neither network lists for want of a node record.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const bttc: Chain = {
  id: ChainId.BTTC,
  wrappedCoin: {
    symbol: "WBTT",
    name: "Wrapped BitTorrent",
    address: "0x8D193c6efa90BCFf940A98785d1Ce9D093d3DC8A",
    decimals: 18,
  },
};

/*
 * Gives the wrapped coin and labels of Polygon's Mumbai test network.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

/**
 * `WHITELIST_CHAINS` reads `isOnAtFirst`, which asks for no node.
 */
export const mumbai: Chain = {
  id: ChainId.MUMBAI,
  isOnAtFirst: true,
  wrappedCoin: {
    symbol: "WMATIC",
    name: "Wrapped Matic",
    address: "0x19395624C030A11f58e820C3AeFb1f5960d9742a",
    decimals: 18,
  },
  labels: {
    title: "Polygon Mumbai",
    shortName: "MUM",
    chainName: "Polygon Mumbai",
  },
};

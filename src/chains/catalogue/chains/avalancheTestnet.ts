/*
 * Gives the wrapped coin of Avalanche's test network, which has no node record to be listed by.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const avalancheTestnet: Chain = {
  id: ChainId.AVAXTESTNET,
  wrappedCoin: {
    symbol: "WAVAX",
    name: "Wrapped AVAX",
    address: "0xd00ae08403B9bbb9124bB305C09058E32C39A48c",
    decimals: 18,
  },
};

/*
 * Gives the wrapped coin and the labels of Arbitrum's Rinkeby test network.
 */
import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

/**
 * With neither `mainet` nor `testnet`, `listed` skips it.
 */
export const arbitrumTestnet: Chain = {
  id: ChainId.ARBITRUM_TESTNET,
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0xB47e6A5f8b33b3F17603C83a0535A9dcD7E32681",
    decimals: 18,
  },
  labels: {
    title: "Arbitrum Rinkeby",
    shortName: "ARBR",
    chainName: "Arbitrum Testnet Rinkeby",
  },
};

import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const optimismKovan: Chain = {
  id: ChainId.OPTIMISM_KOVAN,
  explorer: {
    id: "optimism",
    title: "Optimism Kovan",
    shortName: "OPTK",
    chainName: "Optimism Testnet Kovan",
    coin: ["Ether", "ETH"],
    listedRpcUrls: ["https://kovan.optimism.io"],
    explorerName: "Etherscan",
    explorerUrl: "https://kovan-optimistic.etherscan.io",
  },
};

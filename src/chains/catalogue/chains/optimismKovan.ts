import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const optimismKovan: Chain = {
  id: ChainId.OPTIMISM_KOVAN,
  labels: {
    title: "Optimism Kovan",
    shortName: "OPTK",
    chainName: "Optimism Testnet Kovan",
  },
  dormant: {
    id: "optimism",
    coin: ["Ether", "ETH"],
    rpcUrls: ["https://kovan.optimism.io"],
    explorerName: "Etherscan",
    explorerUrl: "https://kovan-optimistic.etherscan.io",
  },
};

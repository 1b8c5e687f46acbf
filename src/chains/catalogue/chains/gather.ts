import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const gather: Chain = {
  id: ChainId.GATHER,
  labels: {
    title: "Gather Network",
    shortName: "GTH",
    chainName: "Gather Network",
  },
  dormant: {
    id: "gather",
    coin: ["Gather", "GTH"],
    rpcUrls: ["https://mainnet.gather.network"],
    explorerName: "Gather",
    explorerUrl: "https://explorer.gather.network",
    pages: { blockPath: "/block/{block}", contractPath: "/address/{address}" },
  },
};

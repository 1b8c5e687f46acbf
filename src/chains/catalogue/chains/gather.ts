import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const gather: Chain = {
  id: ChainId.GATHER,
  explorer: {
    id: "gather",
    title: "Gather Network",
    shortName: "GTH",
    chainName: "Gather Network",
    coin: ["Gather", "GTH"],
    listedRpcUrls: ["https://mainnet.gather.network"],
    explorerName: "Gather",
    explorerUrl: "https://explorer.gather.network",
    pages: { blockPath: "/block/{block}", contractPath: "/address/{address}" },
  },
};

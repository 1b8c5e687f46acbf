import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const harmony: Chain = {
  id: ChainId.HARMONY_ONE,
  explorer: {
    id: "harmony",
    title: "Harmony One",
    shortName: "HONE",
    chainName: "Harmony One",
    coin: ["One", "ONE"],
    listedRpcUrls: ["https://api.harmony.one", "https://rpc.ankr.com/harmony"],
    explorerName: "Harmony",
    explorerUrl: "https://explorer.harmony.one",
    standard: "HRC",
    pages: { blockPath: "/block/{block}", contractPath: "/address/{address}" },
  },
};

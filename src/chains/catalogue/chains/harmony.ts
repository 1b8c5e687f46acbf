import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const harmony: Chain = {
  id: ChainId.HARMONY_ONE,
  labels: {
    title: "Harmony One",
    shortName: "HONE",
    chainName: "Harmony One",
    standard: "HRC",
  },
  dormant: {
    id: "harmony",
    coin: ["One", "ONE"],
    rpcUrls: ["https://api.harmony.one", "https://rpc.ankr.com/harmony"],
    explorerName: "Harmony",
    explorerUrl: "https://explorer.harmony.one",
    pages: { blockPath: "/block/{block}", contractPath: "/address/{address}" },
  },
};

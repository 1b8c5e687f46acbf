import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const fuse: Chain = {
  id: ChainId.FUSE,
  explorer: {
    id: "fuse",
    title: "Fuse",
    shortName: "FUSE",
    chainName: "Fuse Network",
    coin: ["Fuse Token", "FUSE"],
    listedRpcUrls: ["https://rpc.fuse.io"],
    explorerName: "Fuse Explorer",
    explorerUrl: "https://explorer.fuse.io",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
  },
};

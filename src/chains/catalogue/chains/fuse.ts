import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const fuse: Chain = {
  id: ChainId.FUSE,
  labels: {
    title: "Fuse",
    shortName: "FUSE",
    chainName: "Fuse Network",
  },
  dormant: {
    id: "fuse",
    coin: ["Fuse Token", "FUSE"],
    rpcUrls: ["https://rpc.fuse.io"],
    explorerName: "Fuse Explorer",
    explorerUrl: "https://explorer.fuse.io",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
  },
};

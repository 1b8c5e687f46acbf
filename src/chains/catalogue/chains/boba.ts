import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const boba: Chain = {
  id: ChainId.BOBAL2,
  labels: {
    title: "Boba L2",
    shortName: "BOBA",
    chainName: "Boba L2",
  },
  dormant: {
    id: "boba",
    coin: ["Ethereum", "ETH"],
    rpcUrls: ["https://mainnet.boba.network"],
    explorerName: "Boba",
    explorerUrl: "https://blockexplorer.boba.network",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
  },
};

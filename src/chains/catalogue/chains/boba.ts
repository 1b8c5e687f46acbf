import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const boba: Chain = {
  id: ChainId.BOBAL2,
  explorer: {
    id: "boba",
    title: "Boba L2",
    shortName: "BOBA",
    chainName: "Boba L2",
    coin: ["Ethereum", "ETH"],
    listedRpcUrls: ["https://mainnet.boba.network"],
    explorerName: "Boba",
    explorerUrl: "https://blockexplorer.boba.network",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
  },
};

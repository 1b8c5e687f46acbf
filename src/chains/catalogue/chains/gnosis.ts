import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const gnosis: Chain = {
  id: ChainId.GNOSIS,
  explorer: {
    id: "gnosis",
    title: "Gnosis Chain",
    shortName: "GNO",
    chainName: "Gnosis Chain",
    coin: ["xDAI", "xDAI"],
    listedRpcUrls: ["https://rpc.gnosischain.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://gnosis.blockscout.com",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
    listedExplorerUrl: "https://gnosisscan.io",
  },
};

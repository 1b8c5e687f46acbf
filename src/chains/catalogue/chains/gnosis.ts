import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const gnosis: Chain = {
  id: ChainId.GNOSIS,
  labels: {
    title: "Gnosis Chain",
    shortName: "GNO",
    chainName: "Gnosis Chain",
  },
  dormant: {
    id: "gnosis",
    coin: ["xDAI", "xDAI"],
    rpcUrls: ["https://rpc.gnosischain.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://gnosis.blockscout.com",
    pages: { blockPath: "/blocks/{block}", contractPath: "/tokens/{address}" },
    listedExplorerUrl: "https://gnosisscan.io",
  },
};

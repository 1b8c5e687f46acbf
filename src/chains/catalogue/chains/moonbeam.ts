import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonbeam: Chain = {
  id: ChainId.MOONBEAM,
  labels: {
    title: "Moonbeam",
    shortName: "MBEAM",
    chainName: "Moonbeam",
  },
  dormant: {
    id: "moonbeam",
    coin: ["Glimmer", "GLMR"],
    rpcUrls: ["https://rpc.api.moonbeam.network", "https://rpc.ankr.com/moonbeam"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbeam"],
  },
};

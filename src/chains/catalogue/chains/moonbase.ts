import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonbase: Chain = {
  id: ChainId.MOONBASE,
  labels: {
    title: "Moonbase Alpha",
    shortName: "MBASE",
    chainName: "Moonbase Alpha",
  },
  dormant: {
    id: "moonbase",
    coin: ["Dev", "DEV"],
    rpcUrls: ["https://rpc.api.moonbase.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonbase.moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbase-alpha"],
  },
};

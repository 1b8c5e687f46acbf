import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonbase: Chain = {
  id: ChainId.MOONBASE,
  explorer: {
    id: "moonbase",
    title: "Moonbase Alpha",
    shortName: "MBASE",
    chainName: "Moonbase Alpha",
    coin: ["Dev", "DEV"],
    listedRpcUrls: ["https://rpc.api.moonbase.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonbase.moonscan.io",
    optionalBridgeUrls: ["https://apps.moonbeam.network/moonbase-alpha"],
  },
};

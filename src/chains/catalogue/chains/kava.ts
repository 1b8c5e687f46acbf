import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const kava: Chain = {
  id: ChainId.KAVA,
  explorer: {
    id: "kava",
    title: "Kava Alphanet",
    shortName: "KAVAA",
    chainName: "Kava Alphanet",
    coin: ["Kava", "KAVA"],
    listedRpcUrls: ["https://evm.evm-alpha.kava.io"],
    explorerName: "Kava",
    explorerUrl: "https://explorer.evm-alpha.kava.io",
    hasNftLabels: false,
  },
};

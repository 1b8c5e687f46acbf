import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const kava: Chain = {
  id: ChainId.KAVA,
  labels: {
    title: "Kava Alphanet",
    shortName: "KAVAA",
    chainName: "Kava Alphanet",
    hasNftLabels: false,
  },
  dormant: {
    id: "kava",
    coin: ["Kava", "KAVA"],
    rpcUrls: ["https://evm.evm-alpha.kava.io"],
    explorerName: "Kava",
    explorerUrl: "https://explorer.evm-alpha.kava.io",
  },
};

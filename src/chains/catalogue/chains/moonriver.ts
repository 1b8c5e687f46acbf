import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonriver: Chain = {
  id: ChainId.MOONRIVER,
  labels: {
    title: "Moonriver",
    shortName: "MOVR",
    chainName: "Moonriver",
  },
  dormant: {
    id: "moonriver",
    coin: ["Moonriver", "MOVR"],
    rpcUrls: ["https://rpc.api.moonriver.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonriver.moonscan.io",
  },
};

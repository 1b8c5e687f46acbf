import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const moonriver: Chain = {
  id: ChainId.MOONRIVER,
  explorer: {
    id: "moonriver",
    title: "Moonriver",
    shortName: "MOVR",
    chainName: "Moonriver",
    coin: ["Moonriver", "MOVR"],
    listedRpcUrls: ["https://rpc.api.moonriver.moonbeam.network"],
    explorerName: "Moonscan",
    explorerUrl: "https://moonriver.moonscan.io",
  },
};

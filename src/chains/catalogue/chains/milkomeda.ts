import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const milkomeda: Chain = {
  id: ChainId.MILKOMEDA,
  explorer: {
    id: "milkomeda",
    title: "Milkomeda Cardano (C1)",
    shortName: "MMEDA",
    chainName: "Milkomeda Cardano (C1)",
    coin: ["MilkADA", "mADA"],
    listedRpcUrls: ["https://rpc-mainnet-cardano-evm.c1.milkomeda.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://explorer-mainnet-cardano-evm.c1.milkomeda.com",
  },
};

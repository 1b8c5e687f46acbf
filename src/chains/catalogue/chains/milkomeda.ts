import { ChainId } from "~/core/chainIds";
import type { Chain } from "../chain";

export const milkomeda: Chain = {
  id: ChainId.MILKOMEDA,
  labels: {
    title: "Milkomeda Cardano (C1)",
    shortName: "MMEDA",
    chainName: "Milkomeda Cardano (C1)",
  },
  dormant: {
    id: "milkomeda",
    coin: ["MilkADA", "mADA"],
    rpcUrls: ["https://rpc-mainnet-cardano-evm.c1.milkomeda.com"],
    explorerName: "BlockScout",
    explorerUrl: "https://explorer-mainnet-cardano-evm.c1.milkomeda.com",
  },
};

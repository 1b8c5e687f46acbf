import { dormantMarkets } from "~/chains/catalogue/dormant/markets";
import { ChainIds } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import { MapChainIdToNameChain } from "../networks";

type ByChainName<Entry> = Readonly<Record<string, Entry | undefined>>;

export const PancakeswapChainToId: ByChainName<number> = dormantMarkets.pancake.chains;
export const UniswapChainToId: ByChainName<number> = dormantMarkets.uniswap.chains;

/** A public node of each chain. */
export const ProviderChainSupport: ByChainName<string> = {
  ethereum: buildConfig.ETHEREUM_PUBLIC_RPC[0],
  bsc: buildConfig.BSC_PUBLIC_RPC[0],
  polygon: buildConfig.POLYGON_PUBLIC_RPC[0],
  optimism: buildConfig.OPTIMISM_PUBLIC_RPC[0],
  arbitrum: buildConfig.ARBITRUM_PUBLIC_RPC[0],
  avax: buildConfig.AVALANCHE_PUBLIC_RPC[0],
  base: buildConfig.BASE_PUBLIC_RPC[0],
};

/** The same with more chains, which no screen offers for swaps: an agreed name that nothing in the app reads. */
export const ChainIdToChainName: Readonly<Partial<Record<number, string>>> = {
  ...MapChainIdToNameChain,
  [ChainIds.CELO]: "celo",
  [ChainIds.AURORA]: "aurora",
  [ChainIds.GNOSIS]: "gnosis",
  [ChainIds.MOONBEAM]: "moonbeam",
  [ChainIds.BTTC]: "bttc",
};

/** What the list of a chain's most traded pools calls it. */
export const GeckoTerminalChainsMap: Readonly<Partial<Record<number, string>>> = {
  1: "eth",
  56: "bsc",
  137: "polygon_pos",
  10: "optimism",
  42161: "arbitrum",
  43114: "avax",
  100: "gnosis",
  250: "ftm",
  1313161554: "aurora",
  42220: "celo",
  59144: "linea",
  1285: "movr",
  42262: "oasis",
  106: "velas",
  128: "heco",
  1666600000: "one",
  288: "boba",
  66: "okexchain",
  122: "fuse",
  2000: "dogechain",
  25: "cro",
  1284: "glmr",
  199: "bttc",
  8217: "klaytn",
  7700: "canto",
  2222: "kava",
  369: "pulsechain",
  1101: "polygon-zkevm",
  324: "zksync",
  1088: "metis",
  8453: "base",
};

import { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { ChainId, ChainIds } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

interface SwapNetwork {
  /** The market data's id of the chain's coin. */
  coin?: string;
  /** A node that keeps a transaction private until it is in a block, so that no one can profit from it. */
  mev?: string;
  /** A public node. */
  node?: string;
}

/** The chains, by the names that the app uses for swaps. What a market calls them stands in the catalogue. */
const networks: Record<string, SwapNetwork> = {
  ethereum: { coin: "c60", mev: buildConfig.MEV_ETHEREUM_CHAIN, node: buildConfig.ETHEREUM_PUBLIC_RPC[0] },
  bsc: { coin: "c9006", mev: buildConfig.MEV_BSC_CHAIN, node: buildConfig.BSC_PUBLIC_RPC[0] },
  polygon: { coin: "c966", mev: buildConfig.MEV_POLYGON_CHAIN, node: buildConfig.POLYGON_PUBLIC_RPC[0] },
  optimism: { coin: "c614", node: buildConfig.OPTIMISM_PUBLIC_RPC[0] },
  arbitrum: { coin: "c9001", node: buildConfig.ARBITRUM_PUBLIC_RPC[0] },
  avax: { coin: "c9005", node: buildConfig.AVALANCHE_PUBLIC_RPC[0] },
  fantom: { coin: "c1007" },
  celo: {},
  base: { coin: "c8453", node: buildConfig.BASE_PUBLIC_RPC[0] },
  klaytn: {},
  aurora: {},
  zksync: {},
  cronos: { coin: "c394" },
  polygonzkevm: {},
  linea: {},
  bttc: {},
  gnosis: {},
  moonbeam: {},
};

/** A table by chain name; undefined where `read` finds nothing. */
const byChain = <Entry>(read: (name: string, network: SwapNetwork) => Entry): Readonly<Record<string, Entry>> =>
  Object.fromEntries(Object.entries(networks).map(([name, network]) => [name, read(name, network)]));

/** What a market calls each chain. */
const namesOf = <Id extends string | number>({ chains }: { chains: Readonly<Record<string, Id>> }) =>
  byChain((name): Id | undefined => chains[name]);

export const ZeroXChainToId = namesOf(swapMarkets["0x"]);
export const OneInchChainToId = namesOf(swapMarkets["1inch"]);
export const KyberChainToId = namesOf(swapMarkets.kyber);
export const ParaSwapChainToId = namesOf(swapMarkets.paraswap);
export const ChaingeFinanceChainId = namesOf(swapMarkets["chainge-finance"]);
export const PancakeswapChainToId = namesOf(swapMarkets.pancake);
export const UniswapChainToId = namesOf(swapMarkets.uniswap);
export const CoinTypeByChain = byChain((_name, { coin }) => coin);
/** "" where a chain has no such node. */
export const ChainPreventMEV: Readonly<Record<string, string | undefined>> = byChain((_name, { mev = "" }) => mev);
export const ProviderChainSupport = byChain((_name, { node }) => node);

/** The names of the chains on which the screens can swap, and of zkSync. */
export const MapChainIdToNameChain: Readonly<Partial<Record<number, string>>> = {
  [ChainIds.ETH]: "ethereum",
  [ChainIds.BSC_MAINNET]: "bsc",
  [ChainIds.POLYGON]: "polygon",
  [ChainIds.OPTIMISM]: "optimism",
  [ChainIds.ARBITRUM]: "arbitrum",
  [ChainIds.AVAX_MAINNET]: "avax",
  [ChainIds.FANTOM]: "fantom",
  [ChainIds.CRONOS]: "cronos",
  [ChainId.ZKSYNC]: "zksync",
  [ChainIds.BASE]: "base",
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

import { ChainId, ChainIds } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

/** What the markets call a chain. A market without an entry does not serve it. */
interface SwapNetwork {
  /** Base address of the market's service for this chain. */
  zeroX?: string;
  oneInch?: number;
  kyber?: string;
  paraSwap?: number;
  chainge?: string;
  pancake?: number;
  uniswap?: number;
  /** The market data's id of the chain's coin. */
  coin?: string;
  /** A node that keeps a transaction from everybody who could profit from it until it is in a block. */
  mev?: string;
  /** A public node. */
  node?: string;
}

const networks: Record<string, SwapNetwork> = {
  ethereum: {
    ...{ zeroX: buildConfig.ZEROX_API_ETHEREUM, oneInch: 1, kyber: "ethereum", paraSwap: 1, chainge: "ETH" },
    ...{ pancake: 1, uniswap: 1, coin: "c60", mev: buildConfig.MEV_ETHEREUM_CHAIN },
    node: buildConfig.ETHEREUM_PUBLIC_RPC[0],
  },
  bsc: {
    ...{ zeroX: buildConfig.ZEROX_API_BSC, oneInch: 56, kyber: "bsc", paraSwap: 56, chainge: "BNB" },
    ...{ pancake: 56, uniswap: 56, coin: "c9006", mev: buildConfig.MEV_BSC_CHAIN },
    node: buildConfig.BSC_PUBLIC_RPC[0],
  },
  polygon: {
    ...{ zeroX: buildConfig.ZEROX_API_POLYGON, oneInch: 137, kyber: "polygon", paraSwap: 137, chainge: "POLYGON" },
    ...{ uniswap: 137, coin: "c966", mev: buildConfig.MEV_POLYGON_CHAIN },
    node: buildConfig.POLYGON_PUBLIC_RPC[0],
  },
  optimism: {
    ...{ zeroX: buildConfig.ZEROX_API_OPTIMISM, oneInch: 10, kyber: "optimism", paraSwap: 10, chainge: "OP" },
    ...{ uniswap: 10, coin: "c614", node: buildConfig.OPTIMISM_PUBLIC_RPC[0] },
  },
  arbitrum: {
    ...{ zeroX: buildConfig.ZEROX_API_ARBITRUM, oneInch: 42161, kyber: "arbitrum", paraSwap: 42161, chainge: "ARB" },
    ...{ pancake: 42161, uniswap: 42161, coin: "c9001", node: buildConfig.ARBITRUM_PUBLIC_RPC[0] },
  },
  avax: {
    ...{ zeroX: buildConfig.ZEROX_API_AVAX, oneInch: 43114, kyber: "avalanche", paraSwap: 43114, chainge: "AVAXC" },
    ...{ uniswap: 43114, coin: "c9005", node: buildConfig.AVALANCHE_PUBLIC_RPC[0] },
  },
  fantom: {
    ...{ zeroX: buildConfig.ZEROX_API_FANTOM, oneInch: 250, kyber: "fantom", paraSwap: 250, chainge: "FTM" },
    coin: "c1007",
  },
  celo: { zeroX: buildConfig.ZEROX_API_CELO, uniswap: 42220 },
  base: {
    ...{ zeroX: buildConfig.ZEROX_API_BASE, oneInch: 8453, kyber: "base", paraSwap: 8453, chainge: "BASE" },
    ...{ pancake: 8453, uniswap: 8453, coin: "c8453", node: buildConfig.BASE_PUBLIC_RPC[0] },
  },
  klaytn: { oneInch: 8217 },
  aurora: { oneInch: 1313161554, kyber: "aurora" },
  zksync: { oneInch: 324, kyber: "zksync", chainge: "ZKSYNC", pancake: 324 },
  cronos: { kyber: "cronos", chainge: "CRO", coin: "c394" },
  polygonzkevm: { kyber: "polygon-zkevm", paraSwap: 1101, pancake: 1101 },
  linea: { kyber: "linea", chainge: "LINEA" },
  bttc: { kyber: "bttc" },
  gnosis: { oneInch: 100 },
  moonbeam: {},
};

/** One column of the table, by chain name. */
const column = <Field extends keyof SwapNetwork>(field: Field): Readonly<Record<string, SwapNetwork[Field]>> =>
  Object.fromEntries(Object.entries(networks).map(([name, network]) => [name, network[field]]));

export const ZeroXChainToId = column("zeroX");
export const OneInchChainToId = column("oneInch");
export const KyberChainToId = column("kyber");
export const ParaSwapChainToId = column("paraSwap");
export const ChaingeFinanceChainId = column("chainge");
export const PancakeswapChainToId = column("pancake");
export const UniswapChainToId = column("uniswap");
export const CoinTypeByChain = column("coin");
/** "" where a chain has no such node. */
export const ChainPreventMEV: Readonly<Record<string, string | undefined>> = Object.fromEntries(
  Object.entries(networks).map(([name, { mev = "" }]) => [name, mev]),
);
export const ProviderChainSupport = column("node");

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

export const ChainIdToChainName: Readonly<Partial<Record<number, string>>> = {
  ...MapChainIdToNameChain,
  [ChainIds.CELO]: "celo",
  [ChainIds.AURORA]: "aurora",
  [ChainIds.GNOSIS]: "gnosis",
  [ChainIds.MOONBEAM]: "moonbeam",
  [ChainIds.BTTC]: "bttc",
};

/** In percent, both allowed. */
export const MaxSlippage = 50;
export const MinSlippage = 0.01;

/** What the list of a chain's most traded pools calls it. */
export const GeckoTerminalChainsMap: Readonly<Partial<Record<number, string>>> = {
  ...{ 1: "eth", 56: "bsc", 137: "polygon_pos", 10: "optimism", 42161: "arbitrum", 43114: "avax", 100: "gnosis" },
  ...{ 250: "ftm", 1313161554: "aurora", 42220: "celo", 59144: "linea", 1285: "movr", 42262: "oasis", 106: "velas" },
  ...{ 128: "heco", 1666600000: "one", 288: "boba", 66: "okexchain", 122: "fuse", 2000: "dogechain", 25: "cro" },
  ...{ 1284: "glmr", 199: "bttc", 8217: "klaytn", 7700: "canto", 2222: "kava", 369: "pulsechain" },
  ...{ 1101: "polygon-zkevm", 324: "zksync", 1088: "metis", 8453: "base" },
};

import { buildConfig } from "~/platform/config";
import { dormantMarkets } from "./dormant/markets";

type Address = `0x${string}`;

/** All that the app knows of a market for swaps. Chains go by the names that `src/features/swap/networks.ts` gives them. */
interface SwapMarket {
  name: string;
  /** As the list of routes shows it. */
  label: string;
  /** What the market calls the chains that it serves. */
  chains: Readonly<Record<string, string | number>>;
  /** The contract that draws the paid tokens, and those that do so on some chains instead. */
  spender?: Address;
  spenderOn?: Readonly<Record<string, Address>>;
  /** Whether the contract that is called is another one than the spender. */
  hasSeparateSpender?: boolean;
  /** Its other contracts. */
  routers?: readonly Address[];
}

/** By the type that a market's routes carry. Who is asked for routes stands in `src/features/swap/aggregator.ts`. */
export const swapMarkets = {
  kyber: {
    name: "KyberSwap",
    label: "Kyber Network",
    chains: {
      ethereum: "ethereum",
      bsc: "bsc",
      polygon: "polygon",
      optimism: "optimism",
      arbitrum: "arbitrum",
      avax: "avalanche",
      fantom: "fantom",
      base: "base",
      aurora: "aurora",
      zksync: "zksync",
      cronos: "cronos",
      polygonzkevm: "polygon-zkevm",
      linea: "linea",
      bttc: "bttc",
    },
    spender: "0x00555513Acf282B42882420E5e5bA87b44D8fA6E",
    routers: [
      "0x617dee16b86534a5d792a4d7a62fb491b544111e",
      "0x00555513acf282b42882420e5e5ba87b44d8fa6e",
      "0x6131B5fae19EA4f9D964eAc0408E4408b66337b5",
    ],
  },
  "0x": {
    name: "Matcha/0x",
    label: "ZeroEx",
    // It has a service of its own for each chain.
    chains: {
      ethereum: buildConfig.ZEROX_API_ETHEREUM,
      bsc: buildConfig.ZEROX_API_BSC,
      polygon: buildConfig.ZEROX_API_POLYGON,
      optimism: buildConfig.ZEROX_API_OPTIMISM,
      arbitrum: buildConfig.ZEROX_API_ARBITRUM,
      avax: buildConfig.ZEROX_API_AVAX,
      fantom: buildConfig.ZEROX_API_FANTOM,
      celo: buildConfig.ZEROX_API_CELO,
      base: buildConfig.ZEROX_API_BASE,
    },
    spender: "0xdef1c0ded9bec7f1a1670819833240f027b25eff",
    spenderOn: {
      optimism: "0xdef1abe32c034e558cdd535791643c58a13acc10",
      fantom: "0xdef189deaef76e379df891899eb5a00a94cbc250",
    },
  },
  "1inch": {
    name: "1inch",
    label: "1inch Network",
    chains: {
      ethereum: 1,
      bsc: 56,
      polygon: 137,
      optimism: 10,
      arbitrum: 42161,
      avax: 43114,
      fantom: 250,
      base: 8453,
      klaytn: 8217,
      aurora: 1313161554,
      zksync: 324,
      gnosis: 100,
    },
    spender: "0x1111111254eeb25477b68fb85ed929f73a960582",
    spenderOn: { zksync: "0x6e2b76966cbd9cf4cc2fa0d76d24d5241e0abc2f" },
    routers: ["0x111111125421ca6dc452d289314280a0f8842a65"],
  },
  paraswap: {
    name: "ParaSwap",
    label: "ParaSwap",
    chains: {
      ethereum: 1,
      bsc: 56,
      polygon: 137,
      optimism: 10,
      arbitrum: 42161,
      avax: 43114,
      fantom: 250,
      base: 8453,
      polygonzkevm: 1101,
    },
    spender: "0x216b4b4ba9f3e719726886d34a177484278bfcae",
    hasSeparateSpender: true,
    routers: ["0xdef171fe48cf0115b1d80b88dc8eab59176fee57"],
  },
  "chainge-finance": {
    name: "Chainge-Finance",
    label: "Chainge Finance",
    chains: {
      ethereum: "ETH",
      bsc: "BNB",
      polygon: "POLYGON",
      optimism: "OP",
      arbitrum: "ARB",
      avax: "AVAXC",
      fantom: "FTM",
      base: "BASE",
      zksync: "ZKSYNC",
      cronos: "CRO",
      linea: "LINEA",
    },
  },
} satisfies Record<string, SwapMarket>;

export type MarketType = keyof typeof swapMarkets | keyof typeof dormantMarkets;

const byType: Readonly<Record<MarketType, SwapMarket>> = { ...swapMarkets, ...dormantMarkets };

export const getNameByTypeAggregator = (type: string) => byType[type as MarketType]?.label;

export const hasSeparateSpender = (type: MarketType) => byType[type].hasSeparateSpender ?? false;

/** The contract that draws the paid tokens on a chain; "" when the market does not serve it. */
export function spenderOn(type: MarketType, chainName: string): string {
  const { chains, spender, spenderOn = {} } = byType[type];
  return (Object.hasOwn(chains, chainName) && (spenderOn[chainName] ?? spender)) || "";
}

/** KyberSwap's first router. */
export const AGGREGATION_ROUTER_CONTRACT_ADDRESS = "0xdf1a1b60f2d438842916c0adc43748768353ec25";

/** A market's contracts, in lower case. */
export function contractsOf(type: MarketType): string[] {
  const { spender, spenderOn = {}, routers = [] } = byType[type];
  const all = [...(spender ? [spender] : []), ...Object.values(spenderOn), ...routers];
  return [...new Set(all.map((address) => address.toLowerCase()))];
}

const types = Object.keys(swapMarkets) as MarketType[];

/** Who may draw tokens for a contract that is called: the contract itself, and at some markets another one. */
export function spendersFor(contract: string): string[] {
  const markets = types.filter(hasSeparateSpender).map(contractsOf);
  return markets.find((contracts) => contracts.includes(contract.toLowerCase())) ?? [contract];
}

const SWAP_ROUTERS = new Set([
  ...types.flatMap(contractsOf),
  AGGREGATION_ROUTER_CONTRACT_ADDRESS,
  // Of earlier times, and of markets that the app does not ask.
  "0xd12bcdfb9a39be79da3bdf02557efdcd5ca59e77",
  "0xcdbcc1ac4d4e18fb1f2f2d604144fd33e77cda52",
  "0x3ac31829bdf44f899fd564859465fb7e60d0f51f",
  "0xba12222222228d8ba445958a75a0704d566bf2c8",
  "0xc1e49d1afacc0da4ff74a9a1ea7b2469dffc5659",
  "0x6e7c0bb4cea846cfd9205edb50487ac12585bea2",
]);

/** Whether a contract exchanges tokens. A transfer to one that does is a swap. */
export const isSwapRouter = (address: string) => SWAP_ROUTERS.has(address.toLowerCase());

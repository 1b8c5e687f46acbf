/*
 * Describes Polygon for the chain catalogue as plain data, with node addresses read from the build
 * configuration. Both of its network entries come from one shared object, so they differ in name
 * only.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { TETHER } from "../pictures";

/**
 * Has no name field on purpose: it is spread after the name in both entries, so a name here would
 * overwrite theirs.
 */
const polygonChain = {
  rpcUrl: buildConfig.POLYGON_CHAIN,
  symbol: "MATIC",
  coin_type: "966",
  token_type: "966",
  explorerUrl: "https://polygonscan.com/",
  protocol: "ERC20",
} as const;

/**
 * Amounts scale by token: 1 USDT is 1,000,000 base units (6 decimals), while 1 MATIC is 10^18. The
 * first of the own nodes is the same address as rpcUrl.
 */
export const polygon: MainEvmChain = {
  id: ChainId.MATIC,
  mainet: { name: "Polygon Main Network", ...polygonChain },
  // The app's test network has it as well, with real money.
  testnet: { name: "Polygon Mainnet", ...polygonChain },
  coin: { name: "Matic", symbol: "MATIC", address: "matic", decimals: 18, logoURI: "crypto/matic.png" },
  wrappedCoin: {
    symbol: "WMATIC",
    name: "Wrapped Matic",
    address: "0x0d500B1d8E8eF31E21C99d1Db9A6444d3ADf1270",
    decimals: 18,
  },
  color: "#8247E5",
  indexerName: "polygon",
  reportName: "POLYGON",
  swapName: "polygon",
  privateNode: buildConfig.MEV_POLYGON_CHAIN,
  memoId: 137,
  nftName: "matic",
  furtherNodes: {
    own: [buildConfig.POLYGON_CHAIN, buildConfig.POLYGON_CHAIN_QUICKNODE],
    public: buildConfig.POLYGON_PUBLIC_RPC,
  },
  labels: {
    title: "Polygon Main Network",
    shortName: "MATIC",
    chainName: "Matic Mainnet",
  },
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0xc2132D05D31c914a87C6611C10748AEb04B58e8F",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.POLYGONSCAN_API, account: "POLYGONSCAN" },
};

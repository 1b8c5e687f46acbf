import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";
import { TETHER } from "../pictures";

export const polygon: Chain = {
  id: ChainId.MATIC,
  mainet: {
    name: "Polygon Main Network",
    rpcUrl: buildConfig.POLYGON_CHAIN,
    symbol: "MATIC",
    coin_type: "966",
    token_type: "966",
    explorerUrl: "https://polygonscan.com/",
    protocol: "ERC20",
  },
  testnet: {
    name: "Polygon Mainnet",
    rpcUrl: buildConfig.POLYGON_CHAIN,
    symbol: "MATIC",
    coin_type: "966",
    token_type: "966",
    explorerUrl: "https://polygonscan.com/",
    protocol: "ERC20",
  },
  coin: { name: "Matic", symbol: "MATIC", address: "matic", decimals: 18, logoURI: "crypto/matic.png" },
  wrappedCoin: {
    symbol: "WMATIC",
    name: "Wrapped Matic",
    address: "0x0d500B1d8E8eF31E21C99d1Db9A6444d3ADf1270",
    decimals: 18,
  },
  color: "#8247E5",
  memoId: 137,
  nftName: "matic",
  gasPriceName: "polygon",
  furtherNodes: {
    own: [buildConfig.POLYGON_CHAIN, buildConfig.POLYGON_CHAIN_QUICKNODE],
    public: buildConfig.POLYGON_PUBLIC_RPC,
  },
  dormantProvider: { rpcUrl: buildConfig.POLYGON_CHAIN, fallbackRpcUrl: [buildConfig.POLYGON_CHAIN] },
  labels: {
    title: "Polygon Main Network",
    shortName: "MATIC",
    chainName: "Matic Mainnet",
  },
  dormant: {
    id: "polygon",
    coin: ["Matic", "MATIC"],
    rpcUrls: ["https://polygon-rpc.com", "https://rpc-mainnet.matic.quiknode.pro"],
    explorerName: "Polygonscan",
    explorerUrl: "https://polygonscan.com",
    minForGas: "0.1",
  },
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0xc2132D05D31c914a87C6611C10748AEb04B58e8F",
      url: "https://tether.to",
      logo: TETHER,
      priceId: "c966_t0xc2132d05d31c914a87c6611c10748aeb04b58e8f",
    },
  ],
  explorerApi: { url: buildConfig.POLYGONSCAN_API, account: "POLYGONSCAN" },
};

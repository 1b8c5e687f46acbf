/*
 * Describes Ethereum as a main EVM chain that a new wallet shows at once, with a private node for
 * transactions and the contract behind .eth names.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { TETHER } from "../pictures";

/**
 * It stands first in the main list, whose order must not change. When `rpcUrl` fails, the first
 * own node is that same setting, so the second is the first real alternative, before the public
 * ones. USDT has 6 decimals against the coin's 18: 1.5 USDT is 1,500,000 units.
 */
export const ethereum: MainEvmChain = {
  id: ChainId.ETH,
  mainet: {
    name: "Ethereum Main Network",
    rpcUrl: buildConfig.ETHEREUM_CHAIN,
    symbol: "ETH",
    coin_type: "60",
    token_type: "60",
    explorerUrl: "https://etherscan.io/",
    protocol: "ERC20",
  },
  isOnAtFirst: true,
  coin: { name: "Ether", symbol: "ETH", address: "eth", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2",
    decimals: 18,
  },
  color: "#8C8C8C",
  indexerName: "eth",
  reportName: "ETH",
  swapName: "ethereum",
  privateNode: buildConfig.MEV_ETHEREUM_CHAIN,
  memoId: 1,
  nftName: "eth",
  furtherNodes: {
    own: [buildConfig.ETHEREUM_CHAIN, buildConfig.ETHEREUM_CHAIN_QUICKNODE],
    public: buildConfig.ETHEREUM_PUBLIC_RPC,
  },
  labels: {
    title: "Ethereum Main Network",
    shortName: "ETH",
    chainName: "Ethereum Mainnet",
  },
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0xdAC17F958D2ee523a2206206994597C13D831ec7",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  ensResolver: "0xeeeeeeee14d718c2b47d9923deab1335e144eeee",
  explorerApi: { url: buildConfig.ETHERSCAN_API, account: "ETHERSCAN" },
};

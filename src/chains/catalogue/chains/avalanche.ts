/*
 * Describes Avalanche as a main EVM chain: listed, and used for swaps, NFTs, allowances and pages,
 * when the build sets its node.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { TETHER } from "../pictures";

/**
 * The own node in `furtherNodes` is the same setting as `rpcUrl`, so a public node is the first
 * different one to turn to. Despite its `nftName`, `NFT_CHAIN_IDS` has it under `imported` and not
 * `found`, so its NFTs are added by hand.
 */
export const avalanche: MainEvmChain = {
  id: ChainId.AVAXMAINNET,
  mainet: {
    name: "Avalanche Main Network",
    rpcUrl: buildConfig.AVALANCHE_CHAIN_QUICK_NODE,
    symbol: "AVAX",
    coin_type: "9005",
    token_type: "9005",
    explorerUrl: "https://snowtrace.io/",
    protocol: "ERC20",
  },
  coin: { name: "Avalanche", symbol: "AVAX", address: "avax", decimals: 18, logoURI: "crypto/avax.png" },
  wrappedCoin: {
    symbol: "WAVAX",
    name: "Wrapped AVAX",
    address: "0xB31f66AA3C1e785363F0875A1B74E27b85FD66c7",
    decimals: 18,
  },
  color: "#E84143",
  indexerName: "avalanche",
  reportName: "AVALANCHE",
  swapName: "avax",
  memoId: 43114,
  nftName: "avalanche",
  furtherNodes: { own: [buildConfig.AVALANCHE_CHAIN_QUICK_NODE], public: buildConfig.AVALANCHE_PUBLIC_RPC },
  labels: {
    title: "Avalanche Main Network",
    shortName: "AVAX",
    chainName: "Avalanche Mainnet C-Chain",
  },
  tokens: [
    {
      symbol: "USDT.e",
      name: "Tether USD",
      decimal: 6,
      address: "0xc7198437980c041c805A1EDcbA50c1Ce5db95118",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.SNOWTRACE_API, account: "SNOWTRACE" },
};

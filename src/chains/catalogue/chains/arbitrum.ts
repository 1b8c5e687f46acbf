/*
 * Describes Arbitrum as a main EVM chain, which the app lists and also uses for swaps, NFTs,
 * allowances and pages as long as the build sets its node.
 */
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { MainEvmChain } from "../chain";
import { TETHER } from "../pictures";

/**
 * Without `rpcUrl` it drops out of all those lists together, since `inThisBuild` looks ids up in
 * the composed main list. It has `witnesses` in place of `furtherNodes`: public nodes that give a
 * second opinion.
 */
export const arbitrum: MainEvmChain = {
  id: ChainId.ARBITRUM,
  mainet: {
    name: "Arbitrum Main Network",
    rpcUrl: buildConfig.ARBITRUM_CHAIN_QUICKNODE,
    symbol: "ETH",
    coin_type: "9001",
    token_type: "9001",
    explorerUrl: "https://arbiscan.io/",
    protocol: "ERC20",
  },
  coin: { name: "Ether", symbol: "ETH", address: "eth-abitrum", decimals: 18, logoURI: "crypto/eth.png" },
  wrappedCoin: {
    symbol: "WETH",
    name: "Wrapped Ether",
    address: "0x82aF49447D8a07e3bd95BD0d56f35241523fBab1",
    decimals: 18,
  },
  color: "#96BEDC",
  indexerName: "arbitrum",
  reportName: "ARBITRUM",
  swapName: "arbitrum",
  memoId: 42161,
  witnesses: buildConfig.ARBITRUM_PUBLIC_RPC,
  labels: {
    title: "Arbitrum Main Network",
    shortName: "ARB",
    chainName: "Arbitrum One",
  },
  tokens: [
    {
      symbol: "usdt",
      name: "Tether USD",
      decimal: 6,
      address: "0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9",
      url: "https://tether.to",
      logo: TETHER,
    },
  ],
  explorerApi: { url: buildConfig.ARBISCAN_API, account: "ARBISCAN" },
};
